#include "SharedCode/Config/Parsing/PriceCells.h"

#include "Platform/Model/ConfigBuild/ConfigCellParser.h"
#include "Platform/Values/SuggestNames.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/Currencies/SoftCurrencyPrice.h"
#include "SharedCode/LiveOps/LiveOpsPrices.h"

namespace vettle {

namespace {
using Parser = ConfigCellParser;
using Lexer = ConfigCellLexer;

Poly<MetaResourceBase> ParseResource(const Parser& parser, Lexer& lexer) {
    const std::string kind = lexer.ParseIdentifier();
    if (kind != "Currency" && kind != "TLEChestKey" && kind != "BossFightTicket")
        throw ConfigParseError("Unknown resource kind in config: " + kind +
                               SuggestNames(kind, {"Currency", "TLEChestKey", "BossFightTicket"}));
    lexer.ParseToken(ConfigToken::ForwardSlash);
    if (kind == "Currency") return CurrencyMetaResource(parser.Parse<CurrenciesType>(lexer));
    if (kind == "TLEChestKey") return TLEChestKeyMetaResource(parser.Parse<Text>(lexer));
    return BossFightTicketMetaResource(parser.Parse<BossFightEventMatchingKeyId>(lexer));
}

MetaResourcePrice ParsePrice(const Parser& parser, Lexer& lexer) {
    const int amount = lexer.ParseIntegerLiteral();
    return {parser.Parse<Poly<MetaResourceBase>>(lexer), amount};
}

SoftCurrencyPrice ParseSoftPrice(const Parser& parser, Lexer& lexer) { // "10 Vuvo"
    const int amount = lexer.ParseIntegerLiteral();
    return {parser.Parse<CurrenciesType>(lexer), amount};
}

Poly<LiveOpsPriceConfig> ParseEventPrice(const Parser& parser, Lexer& lexer) {
    if (lexer.CurrentToken().kind == ConfigToken::IntegerLiteral) {
        LiveOpsResourcePriceConfig resource;
        resource.price = ParsePrice(parser, lexer);
        return resource;
    }
    if (const std::string kind = lexer.ParseIdentifier(); kind != "IAP")
        throw ConfigParseError("Unknown price in config: " + kind +
                               ", expected '<amount> <resource>' or 'IAP/<product>'");
    lexer.ParseToken(ConfigToken::ForwardSlash);
    LiveOpsIapPriceConfig product;
    product.productId = parser.Parse<StoreProductId>(lexer);
    return product;
}
} // namespace

void RegisterPrices(ConfigCellParser& parser) {
    parser.Register(ParseResource);
    parser.Register(ParsePrice);
    parser.Register(ParseSoftPrice);
    parser.Register(ParseEventPrice);
}

} // namespace vettle
