/*
 * Sums the playing sounds into one stereo buffer and reports their ends to listeners. play() puts
 * a Voice into the list that _mutex guards; mix(), or skip() when there is no device, then moves
 * each voice on through its sound. A voice counts the passes it finishes instead of sending events
 * itself, so that the audio thread runs no listeners. sendEndEvents() turns these counts into
 * events and drops the voices that are over, so it must be called regularly or the list keeps
 * growing.
 */
#include "platform/sound/Mixer.hpp"

#include "base/ErrorTrap.hpp"

#include <algorithm>
#include <atomic>
#include <cmath>
#include <utility>

namespace {

constexpr double RATE = 44.1; // Samples in a millisecond.
// The gain changes by this much per sample. Silence to full volume takes 6 ms, which avoids a click.
constexpr float RAMP = 1.f / 256;

class MemorySound : public SoundData {
public:
    MemorySound(std::vector<std::int16_t> samples, int channels) : _samples(std::move(samples)), _channels(channels) {}
    int channels() const override { return _channels; }
    std::size_t length() const override { return _samples.size() / static_cast<std::size_t>(_channels); }
    void read(std::size_t first, std::span<std::int16_t> to) const override {
        // A start beyond the end is pulled back to it, so the subtraction below cannot wrap and
        // the whole buffer becomes silence.
        const std::size_t start = std::min(first * static_cast<std::size_t>(_channels), _samples.size());
        const std::size_t count = std::min(to.size(), _samples.size() - start);
        std::copy_n(_samples.begin() + static_cast<std::ptrdiff_t>(start), count, to.begin());
        std::fill(to.begin() + static_cast<std::ptrdiff_t>(count), to.end(), std::int16_t {0});
    }

private:
    std::vector<std::int16_t> _samples;
    int _channels;
};

} // namespace

// The channels are forced to 1 or 2, because length() divides by them and Voice::add() handles
// just mono and stereo.
std::shared_ptr<const SoundData> soundFromSamples(std::vector<std::int16_t> samples, int channels) {
    return std::make_shared<MemorySound>(std::move(samples), std::clamp(channels, 1, 2));
}

/// One playing sound. The fields that both threads use are atomic. It may outlive its mixer.
class Mixer::Voice : public SoundChannel {
public:
    Voice(std::shared_ptr<const SoundData> sound, double from, double volume, bool loops)
        : _sound(std::move(sound)), _loops(loops) {
        const double samples = std::isfinite(from) ? from * RATE : 0;
        _next = static_cast<std::size_t>(std::clamp(samples, 0., static_cast<double>(_sound->length())));
        setVolume(volume);
        // A sound that starts in the middle fades in, to avoid a click.
        _gain = _next == 0 ? _volume.load() : 0;
    }

    double position() const override { return static_cast<double>(_next) / RATE; }
    double volume() const override { return _volume; }
    void setVolume(double volume) override { _volume = static_cast<float>(volume > 0 ? std::min(volume, 5.) : 0); }
    void stop() override { _stopped = true; }

    bool isOver() const { return _over; }

    // Works in parts when the sound ends within the buffer: with 300 samples left of a long loop
    // and room for 1,024, it mixes 300, advance() returns to the start, and 724 follow. The voices
    // share `read`, which grows but does not shrink here, so that allocations soon stop.
    void addTo(std::span<float> sum, std::vector<std::int16_t>& read) {
        const auto channels = static_cast<std::size_t>(_sound->channels());
        while (!sum.empty() && !_over) {
            const std::size_t count = std::min(sum.size() / 2, _sound->length() - _next);
            read.resize(std::max(read.size(), count * channels));
            const std::span samples(read.data(), count * channels);
            _sound->read(_next, samples);
            add(samples, channels, sum.first(count * 2));
            sum = sum.subspan(count * 2);
            advance(count);
        }
    }

    void skip(std::size_t count) {
        // Nothing is heard here, so a stopped voice is over at once instead of fading out.
        if (_stopped) _over = true;
        while (count > 0 && !_over) {
            const std::size_t part = std::min(count, _sound->length() - _next);
            count -= part;
            advance(part);
        }
    }

    void sendEvents() {
        // Taking the count and zeroing it in one step loses no pass that the audio thread adds
        // meanwhile. Testing _stopped in each round lets a listener stop the sound and get no
        // further events.
        for (int passes = _passes.exchange(0); passes > 0 && !_stopped; --passes)
            ErrorTrap::run("sound", [&] { send(_loops ? EventType::SOUND_PASS : EventType::SOUND_END); });
    }

private:
    // Callers pass at most what is left, so _next does not exceed the length. An empty sound ends
    // even if it loops, or addTo() would go round forever.
    void advance(std::size_t count) {
        _next += count;
        if (_next < _sound->length()) return;
        ++_passes;
        if (_loops && _sound->length() > 0)
            _next = 0;
        else
            _over = true;
    }

    void add(std::span<const std::int16_t> samples, std::size_t channels, std::span<float> sum) {
        const float goal = _stopped ? 0 : _volume.load();
        std::size_t i = 0;
        const std::size_t right = channels - 1;
        const std::size_t count = sum.size() / 2;
        // From 0 to a goal of 0.5 this takes 128 samples, about 3 ms. min and max make the gain
        // land exactly on the goal, which the test for inequality needs.
        for (; i < count && _gain != goal; ++i) {
            _gain = _gain < goal ? std::min(_gain + RAMP, goal) : std::max(_gain - RAMP, goal);
            sum[i * 2] += _gain * samples[i * channels];
            sum[i * 2 + 1] += _gain * samples[i * channels + right];
        }
        // A stopped voice is over once it has faded out, not before.
        if (_stopped && _gain == 0) _over = true;
        if (goal == 0) return;
        const float gain = goal;
        if (channels == 2) {
            // From here i counts single values and not pairs, since both buffers are interleaved
            // stereo.
            for (i *= 2; i < count * 2; ++i) sum[i] += gain * samples[i];
            return;
        }
        for (; i < count; ++i) {
            const float value = gain * samples[i];
            sum[i * 2] += value;
            sum[i * 2 + 1] += value;
        }
    }

    const std::shared_ptr<const SoundData> _sound;
    const bool _loops;
    std::atomic<std::size_t> _next = 0;
    std::atomic<float> _volume = 1;
    std::atomic<bool> _stopped = false, _over = false;
    std::atomic<int> _passes = 0; // The passes whose event has not been sent yet.
    float _gain = 1;              // Follows the volume gradually.
};

Mixer::~Mixer() = default;

std::shared_ptr<SoundChannel> Mixer::play(
    std::shared_ptr<const SoundData> sound, double fromMilliseconds, double volume, bool loops) {
    auto voice = std::make_shared<Voice>(std::move(sound), fromMilliseconds, volume, loops);
    const std::lock_guard lock(_mutex);
    _voices.push_back(voice);
    return voice;
}

void Mixer::mix(std::span<std::int16_t> samples) {
    _sum.assign(samples.size(), 0);
    {
        const std::lock_guard lock(_mutex);
        for (const auto& voice : _voices) voice->addTo(_sum, _read);
    }
    // Clamped after the voices are summed: 30,000 + 10,000 - 15,000 gives 25,000, though the first
    // two alone exceed the range.
    std::ranges::transform(_sum, samples.begin(), [](float value) {
        return static_cast<std::int16_t>(std::clamp(value, -32768.f, 32767.f));
    });
}

void Mixer::skip(double milliseconds) {
    const std::lock_guard lock(_mutex);
    for (const auto& voice : _voices) voice->skip(static_cast<std::size_t>(milliseconds * RATE));
}

void Mixer::sendEndEvents() {
    std::vector<std::shared_ptr<Voice>> voices;
    {
        const std::lock_guard lock(_mutex);
        voices = _voices;
        // Dropped here and not by the mixing thread, which should neither free memory nor wait for it.
        std::erase_if(_voices, [](const auto& voice) { return voice->isOver(); });
    }
    // Sent after the lock is released, because a listener may call play(), which takes the same
    // mutex. The copy still holds the voices just dropped, so their last events go out.
    for (const auto& voice : voices) voice->sendEvents();
}
