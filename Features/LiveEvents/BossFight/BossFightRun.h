// Transitions between the screens of a boss fight.
#pragma once

#include "Features/LiveEvents/BossFight/BossFightService.h"
#include "UI/PopUps/Subject.h"

namespace vettle {

void WatchBossFight(Node& screen); // leaves the fight when the event ends
bool IsTooLateToFight();           // the event is about to end, and the server would no longer accept a result
bool IsTooLateToBegin();           // too little time is left for a new fight
Subject SubjectOfBossRewards();    // for questions that are pointless once neither a fight nor a skip counts
bool ShowErrorIfTooLateToEarn();
void LeaveBossFight();      // returns to the workshop
void LeaveEndedBossFight(); // also shows an error; only the first of several calls has an effect
void ReturnToBossFightMenu(std::string previousScreen);
List<Poly<PlayerReward>> ClaimBossFightRewards(const BossFightEventController& event); // all that the player has earned
void AnnounceBossFightBattle(); // raises `OnInitializeHUD` again for a window that has just opened

} // namespace vettle
