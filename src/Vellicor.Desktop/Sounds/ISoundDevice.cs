using Microsoft.Xna.Framework.Audio;

namespace Vellicor.Desktop;

/// <summary>The sound device of the computer. It plays what the <see cref="Mixer"/> has decided, so that the decisions can be tested without one.</summary>
interface ISoundDevice
{
    /// <summary>Whether the device that plays the sound has been disconnected.</summary>
    bool IsLost { get; }

    /// <summary>Whether the sound should be moved to another device.</summary>
    bool IsOutdated { get; }

    /// <summary>Opens the first device. Returns false if the system has none.</summary>
    /// <exception cref="DllNotFoundException">The sound library is missing, so there will never be a device.</exception>
    /// <exception cref="NoAudioHardwareException">The sound library can't be used, so there will never be a device.</exception>
    bool TryOpen();

    /// <summary>Moves the sound to the system's default device. This may take a moment, and has no effect while there is no device.</summary>
    void SwitchToDefaultDevice();

    /// <summary>Creates an output for one sound, or returns null if the device can't play any more sounds at once.</summary>
    /// <param name="sampleRate">Samples a second in each of the two stereo channels.</param>
    ISoundOutput? TryCreateOutput(int sampleRate);
}
