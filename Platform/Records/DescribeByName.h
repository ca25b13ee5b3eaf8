// Describes a record that is read only from JSON, where members need names but no tags:
//     VETTLE_DESCRIBE(RarityColor, rarity, color);
//     VETTLE_DESCRIBE_MORE(SkeletonStaticData, ModuleStaticData, destroySound, unitRadius); // and those of its base
#pragma once

#include "Platform/Records/Record.h"

// The preprocessor has no loops. Each of these levels expands its arguments four times, which allows many members.
#define VETTLE_RESCAN(...) VETTLE_RESCAN3(VETTLE_RESCAN3(VETTLE_RESCAN3(VETTLE_RESCAN3(__VA_ARGS__))))
#define VETTLE_RESCAN3(...) VETTLE_RESCAN2(VETTLE_RESCAN2(VETTLE_RESCAN2(VETTLE_RESCAN2(__VA_ARGS__))))
#define VETTLE_RESCAN2(...) VETTLE_RESCAN1(VETTLE_RESCAN1(VETTLE_RESCAN1(VETTLE_RESCAN1(__VA_ARGS__))))
#define VETTLE_RESCAN1(...) __VA_ARGS__

#define VETTLE_PARENTHESES ()
#define VETTLE_MEMBER_AGAIN() VETTLE_MEMBER
#define VETTLE_MEMBER(member, ...)                                                                                     \
    record.Member(#member, &Described::member);                                                                        \
    __VA_OPT__(VETTLE_MEMBER_AGAIN VETTLE_PARENTHESES(__VA_ARGS__))

#define VETTLE_DESCRIBE(Type, ...)                                                                                     \
    void Type::Describe(Record<Type>& record) {                                                                        \
        using Described = Type;                                                                                        \
        VETTLE_RESCAN(VETTLE_MEMBER(__VA_ARGS__))                                                                      \
    }                                                                                                                  \
    static_assert(true) // so that each use ends with a semicolon
#define VETTLE_DESCRIBE_MORE(Type, BaseType, ...)                                                                      \
    void Type::Describe(Record<Type>& record) {                                                                        \
        using Described = Type;                                                                                        \
        record.Base<BaseType>();                                                                                       \
        VETTLE_RESCAN(VETTLE_MEMBER(__VA_ARGS__))                                                                      \
    }                                                                                                                  \
    static_assert(true)
