#include "Services/StaticData/SoundData.h"

#include "Platform/Records/DescribeByName.h"

namespace vettle {

const List<AudioContainer>& AudioStaticData::operator[](GameSound sound) const {
    static const List<AudioContainer> silence;
    const List<AudioContainer>* found = sounds.Find(sound);
    return found ? *found : silence;
}

const AudioContainer* AudioStaticData::First(GameSound sound) const {
    const List<AudioContainer>& all = (*this)[sound];
    return all.IsEmpty() ? nullptr : &all.First();
}

VETTLE_DESCRIBE(AudioStaticData, sounds, greatMoments);

} // namespace vettle
