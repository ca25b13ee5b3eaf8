#include "SharedCode/LiveOps/EventValidation.h"

#include "Platform/Values/Text.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/LiveOps/LiveOpsPrices.h"

namespace vettle {

bool HasOuterWhitespace(const Text& key) {
    const auto isBlank = [](char c) { return std::string_view(" \t\r\n").find(c) != std::string_view::npos; };
    return !key.IsEmpty() && (isBlank(key.View().front()) || isBlank(key.View().back()));
}

void ReportOuterWhitespace(ConfigValidationResult& problems, std::string_view sheet, const char* name,
                           const Text& key) {
    if (HasOuterWhitespace(key))
        problems.Error(sheet, "", std::string(name) + " contains invalid whitespace: '" + key.String() + "'");
}

static std::optional<std::string> FindProductProblem(const StoreProductId& product, const std::string& name,
                                                     const SharedGameConfig& config) {
    if (product.IsEmpty()) return name + " has no in-app product";
    if (config.inAppProducts.ContainsKey(product)) return std::nullopt;
    return Format("{0} references unknown in-app product {1}", name, product);
}

std::optional<std::string> FindPriceProblem(const Poly<LiveOpsPriceConfig>& price, const std::string& name,
                                            bool isFreeAllowed, const SharedGameConfig& config) {
    if (!price) return name + " is required";
    if (const auto* forMoney = price.As<LiveOpsIapPriceConfig>())
        return FindProductProblem(forMoney->productId, name, config);
    const auto* inResource = price.As<LiveOpsResourcePriceConfig>();
    if (!inResource) return std::nullopt;
    const Owned<MetaResourcePrice>& cost = inResource->price;
    if (!cost || !cost->resource) return name + " has no resource";
    const auto* currency = cost->resource.As<CurrencyMetaResource>();
    if (currency && currency->type == CurrenciesType::None)
        return name + " can't be in the currency None, choose a currency";
    if (currency && currency->type == CurrenciesType::Free) {
        if (!isFreeAllowed) return name + " can't be Currency/Free";
        return cost->amount == 0 ? std::nullopt : std::optional(name + " has Currency/Free with a non-zero amount");
    }
    if (cost->amount > 0) return std::nullopt;
    return name + " amount must be greater than 0, use Currency/Free for a free price";
}

} // namespace vettle
