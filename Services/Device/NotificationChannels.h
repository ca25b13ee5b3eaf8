// The player can mute each channel in the device's settings. The device identifies the channels by these ids.
#pragma once

#include "Platform/Device/Notifications.h"

namespace vettle {

inline constexpr const char* kInactivityChannel = "inactivity_channel";
// Misspelled, but installed games already use it.
inline constexpr const char* kGachaChestChannel = "gacha_chest_chaned";
inline constexpr const char* kDayByDayChapterChannel = "day_by_day_chapter_channel";
inline constexpr const char* kPlayerRewardChannel = "player_reward_channel";
inline constexpr const char* kMiscellaneousChannel = "Miscellaneous";

inline const std::array<NotificationChannel, 6> kNotificationChannels{{
    {"daily_reward_channel", "Daily Reward Channel", "Notifications for daily rewards"},
    {kInactivityChannel, "Inactivity Reminder Channel", "Notifications to remind players to play after inactivity"},
    {kPlayerRewardChannel, "Player Reward Channel", "Notifications for player rewards"},
    {kGachaChestChannel, "Gacha Chest Channel", "Notifications for gacha chest"},
    {kDayByDayChapterChannel, "Day-by-Day Chapter Channel", "Notifications for Day-by-Day chapter unlocks"},
    {kMiscellaneousChannel, "Miscellaneous", "Miscellaneous notifications from the game"},
}};

} // namespace vettle
