// The ways between the screens of a run.
#pragma once

#include "Features/LiveEvents/BossFight/BossFightService.h"
#include "UI/PopUps/Subject.h"

namespace vettle {

void WatchBossFight(Node& screen); // when the event ends, the run does, too
bool IsTooLateToFight();           // the event is just ending: no result would arrive in time
bool IsTooLateToBegin();           // nobody could do much before that
Subject SubjectOfEarning();        // until neither a fight nor a skip counts any more: then nothing for them is sold
bool TellIfTooLateToEarn();
void LeaveBossFight();      // for the workshop
void LeaveEndedBossFight(); // with one message, however many screens notice
void ReturnToBossFightMenu(std::string previousScreen);
List<Poly<PlayerReward>> ClaimBossFightRewards(const BossFightEventController& event); // all that waits
void AnnounceBossFightBattle(); // the battle that stands there, to a new screen

} // namespace vettle
