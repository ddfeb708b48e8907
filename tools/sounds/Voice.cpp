/*
 * Turns one note into mono samples. playNote lets each player of the instrument play each of its
 * layers through a Voice of its own and adds up what they give. Inside a Voice the order is fixed:
 * the duration sets the number of samples, followCurves fills the loudness and bend of each block,
 * the sources fill the samples, and then loudness and filters shape them. Both ring and play read
 * what followCurves left behind. Random draws all come from the one Chance that is handed in.
 */
#include "sounds/Voice.hpp"

#include <algorithm>
#include <cmath>

namespace sounds {
namespace {

constexpr std::size_t BLOCK = 16; // Samples between two looks at what moves.
// Keeps the divisor in fading() above zero, and lets a held note without a release fade briefly
// instead of stopping dead.
constexpr double SHORTEST_RELEASE = .01;

// What is left after a second of something that is 60 dB quieter after `seconds`.
double fading(double seconds) {
    // exp(-6.9) is about .001, which is 60 dB down. Callers raise the result to the power of the
    // time that has passed: for 2 seconds it is .032, and .032 squared is .001 again. The argument
    // must be above zero.
    return std::exp(-6.9 / seconds);
}

// One layer of an instrument while it plays one note.
class Voice {
public:
    Voice(const Layer& layer, const Note& note, Chance& chance) : _layer(layer), _note(note), _chance(chance) {}

    // Good for one call per voice: the samples are moved out at the end, and the block curves are
    // filled by appending. Hiss and crackle set samples while ring adds to them, so the partials
    // must come last of the three.
    std::vector<double> play() {
        const std::vector<Partial> partials = _layer.source == Source::String ? partialsOfString() : _layer.partials;
        _samples.assign(static_cast<std::size_t>(duration(partials) * RATE), 0);
        followCurves();
        if (_layer.source == Source::Noise) hiss();
        if (_layer.source == Source::Crackle) crackle();
        for (const Partial& partial : partials) ring(partial);
        for (std::size_t i = 0; i < _samples.size(); ++i) {
            // Loudness runs straight from one block to the next, so that it has no steps: sample
            // 24 lies halfway between entries 1 and 2. Of 100 samples the last is in block 6 and
            // needs entry 7; followCurves makes 100 / 16 + 2 = 8 entries.
            const std::size_t block = i / BLOCK;
            const double way = static_cast<double>(i % BLOCK) / BLOCK;
            _samples[i] *= _layer.loud * (_loud[block] + (_loud[block + 1] - _loud[block]) * way);
        }
        // Each filter works on what the one before it left, and all of them after the loudness.
        filter(_layer.low, &Filter::low);
        filter(_layer.high, &Filter::high);
        filter(_layer.band, &Filter::band);
        return std::move(_samples);
    }

private:
    // Held notes last as long as the player likes; the others end by themselves.
    bool isHeld() const { return _layer.source == Source::Tone || _layer.release > 0; }
    double release() const { return std::max(_layer.release, SHORTEST_RELEASE); }

    // The longest struck partial decides, then the layer's own time, then 20 seconds. A shape that
    // ends in silence can only shorten that, and so can the end of a held note: .5 seconds with a
    // release of .2 give .7. The shape needs at least one point, as its last one is read.
    double duration(const std::vector<Partial>& partials) const {
        double longest = 0;
        for (const Partial& partial : partials) longest = std::max(longest, partial.seconds);
        double seconds = longest > 0 ? longest : _layer.last > 0 ? _layer.last : 20;
        if (const Curve::Point& end = _layer.shape.points.back(); end.value == 0)
            seconds = std::min(seconds, end.seconds);
        return isHeld() ? std::min(seconds, _note.length + release()) : seconds;
    }

    // Works out loudness and bend at the beginning of each block.
    void followCurves() {
        const double trembling = TURN * _chance.between(4.8, 5.8), phase = _chance.between(0, TURN);
        double from = 1, to = _chance.between(.1, 1), way = 0; // Of the flicker.
        // Two entries more than there are full blocks: one for a last block that is cut short, one
        // for the far end of its slope.
        for (double time = 0; _loud.size() < _samples.size() / BLOCK + 2; time += BLOCK / RATE) {
            // The same wave moves pitch and loudness: a vibrato of .1 sways the pitch by .1
            // semitones and the loudness by a fifth.
            const double tremble = _layer.vibrato.at(time) * std::sin(trembling * time + phase);
            double loud = _note.loud * _layer.shape.bowed(time, .5) * (1 + 2 * tremble);
            // Half a cosine wave rises from 0 to 1 and passes .5 in the middle of the attack.
            // Without an attack the test keeps the division by zero away.
            if (time < _layer.attack) loud *= .5 - .5 * std::cos(TURN / 2 * time / _layer.attack);
            // A string is left out because its partials have this time in their own seconds
            // already; it would fade twice.
            if (_layer.last > 0 && _layer.source != Source::String) loud *= std::pow(fading(_layer.last), time);
            // Reaches 60 dB down just where duration() ends a held note.
            if (isHeld() && time > _note.length) loud *= std::pow(fading(release()), time - _note.length);
            if (_layer.flicker > 0) {
                way += _layer.flicker * BLOCK / RATE;
                if (way >= 1) {
                    way -= 1;
                    from = to;
                    to = _chance.between(.1, 1);
                }
                // This curve is level at both ends, so the flicker turns without a corner. Halfway
                // it gives .5 * .5 * (3 - 1) = .5.
                loud *= from + (to - from) * way * way * (3 - 2 * way);
            }
            _loud.push_back(loud);
            _bend.push_back(std::exp2((_layer.bend.at(time) + tremble) / 12));
        }
    }

    void hiss() {
        for (double& sample : _samples) sample = _chance.between(-1, 1);
    }

    // With clicks at 20, even draws from 0 to RATE fall below 20 about 20 times a second.
    // Multiplying the strength by its own size keeps its sign and makes weak clicks weaker still:
    // .5 gives 8 * .25 = 2, but 1 gives 8.
    void crackle() {
        for (std::size_t i = 0; i < _samples.size(); ++i) {
            const double strength = _chance.between(-1, 1); // Mostly small ones.
            const double clicks = _layer.clicks.at(static_cast<double>(i) / RATE);
            if (_chance.between(0, RATE) < clicks) _samples[i] = 8 * strength * std::abs(strength);
        }
    }

    // A string is a row of partials: those with a node where it is plucked stay silent, high ones die first.
    std::vector<Partial> partialsOfString() const {
        constexpr double MIDDLE_C = 261.6;
        std::vector<Partial> partials;
        // Higher strings ring shorter: two octaves above middle C, half as long.
        const double ringing = _layer.last * std::sqrt(MIDDLE_C / _note.pitch);
        // A pitch of 440 gets 20 partials, as the 21st would be at 9240 hertz; one of 220 gets all
        // 32.
        for (int k = 1; k <= 32 && k * _note.pitch < 9000; ++k) {
            const double stiffness = std::sqrt(1 + .00006 * k * k);
            // Plucked in the middle (.5), the sine is 0 for even k, so these partials are silent.
            const double loud = std::sin(TURN / 2 * k * _layer.pluck) / std::pow(k, 1.12);
            partials.push_back({k * stiffness, loud, ringing / (1 + .1 * (k - 1) + .00012 * k * _note.pitch)});
        }
        return partials;
    }

    // Adds one partial: a point that runs round a circle and, when it was struck, spirals inward.
    void ring(const Partial& partial) {
        const bool isStruck = partial.seconds > 0;
        // The partials of a body are in hertz and stay put whatever the note; others are multiples
        // of its pitch.
        double hertz = partial.pitch * (_layer.source == Source::Body ? 1 : _note.pitch);
        double loud = partial.loud, phase = 0, fade = 1;
        std::size_t end = _samples.size();
        if (isStruck) { // No two strokes are alike, and soft ones are duller.
            hertz *= _chance.between(.9985, 1.0015);
            const double octaves = std::log2(std::max(1., hertz / _note.pitch));
            // A note of loudness .24 plays a partial one octave up at .25 to the power of .3,
            // about .66, and one two octaves up at .44. Partials at or below the note's pitch
            // count as 0 octaves and keep their loudness.
            loud *= _chance.between(.85, 1.15) * std::pow(_note.loud + .01, .3 * octaves);
            // The loss per sample. After the partial's seconds it is 60 dB down and can be
            // dropped.
            fade = std::pow(fading(partial.seconds), 1 / RATE);
            end = std::min(end, static_cast<std::size_t>(partial.seconds * RATE));
        } else {
            // A struck partial starts at phase 0, where y is 0, and so without a click. Steady
            // ones start anywhere, so that their peaks do not pile up.
            phase = _chance.between(0, TURN);
        }
        // Samples cannot carry more than half of RATE; a higher tone would fold back as a wrong
        // one. The pitch is tested before it is bent.
        if (hertz > RATE * .42) return;

        const bool moves = _layer.bend.moves() || _layer.vibrato.at(1) > 0;
        const double bloom = _layer.bloom * (partial.pitch - 1); // High partials come and go with loudness.
        double x = std::cos(phase) * loud, y = std::sin(phase) * loud;
        double turnX = 1, turnY = 0, bright = 1, brighter = 0;
        for (std::size_t i = 0; i < end; ++i) {
            if (i % BLOCK == 0) {
                const std::size_t block = i / BLOCK;
                if (i == 0 || moves) {
                    const double turn = TURN * hertz * _bend[block] / RATE;
                    turnX = std::cos(turn) * fade;
                    turnY = std::sin(turn) * fade;
                }
                // Comes on top of the loudness that play() applies to all partials. With a bloom
                // of .5 the third partial gets the exponent 1, so at loudness .25 it is a further
                // four times quieter. The first has the exponent 0 and never changes.
                if (bloom > 0) {
                    bright = std::pow(_loud[block], bloom);
                    brighter = (std::pow(_loud[block + 1], bloom) - bright) / BLOCK;
                }
            }
            _samples[i] += y * bright;
            bright += brighter;
            // The turn of y needs the x from before the turn.
            const double before = x;
            x = x * turnX - y * turnY;
            y = y * turnX + before * turnY;
        }
    }

    // A curve that starts at 0 means no filter. The filter remembers earlier samples, so they must
    // pass through it in order; it is tuned again only where its curve moves.
    void filter(const Curve& hertz, double Filter::*output) {
        if (hertz.start() == 0) return;
        Filter filter;
        for (std::size_t i = 0; i < _samples.size(); ++i) {
            if (i == 0 || (i % BLOCK == 0 && hertz.moves())) {
                const double pitch = hertz.bowed(static_cast<double>(i) / RATE, .2);
                filter.tune(hertz.timesNote ? pitch * _note.pitch : pitch, _layer.narrow);
            }
            filter.feed(_samples[i]);
            _samples[i] = filter.*output;
        }
    }

    // References, so all three must outlive the voice.
    const Layer& _layer;
    const Note& _note;
    Chance& _chance;
    std::vector<double> _samples;
    std::vector<double> _loud, _bend; // One for each block, and one more.
};

} // namespace

// The players' samples are added as they are, so more voices are louder. The first player keeps
// the note's exact pitch and start.
std::vector<double> playNote(const Note& note, Chance& chance) {
    std::vector<double> all;
    for (int player = 0; player < static_cast<int>(note.instrument->voices); ++player) {
        Note own = note;
        std::size_t late = 0;
        if (player > 0) { // Two players never quite agree.
            // Drawn once per player, so all layers of a player stay in tune and in time with each
            // other. The pitch is off by at most .4 percent, about 7 hundredths of a semitone.
            own.pitch *= chance.between(.996, 1.004);
            late = static_cast<std::size_t>(chance.between(0, .015) * RATE);
        }
        for (const Layer& layer : note.instrument->layers) {
            const std::vector<double> samples = Voice(layer, own, chance).play();
            // Only ever grows, with zeros, so the longest layer of the latest player still dies
            // away in full.
            all.resize(std::max(all.size(), late + samples.size()));
            for (std::size_t i = 0; i < samples.size(); ++i) all[late + i] += samples[i];
        }
    }
    return all;
}

} // namespace sounds
