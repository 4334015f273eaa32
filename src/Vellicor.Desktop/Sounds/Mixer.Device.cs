using Microsoft.Xna.Framework.Audio;

namespace Vellicor.Desktop;

// Finds a sound device, and another one when that is disconnected. This happens on other threads, because it can take long.
sealed partial class Mixer
{
    /// <summary>Seconds between two checks whether the sound device is still connected.</summary>
    const double DeviceCheckInterval = 2.0;

    /// <summary>Seconds after which a device is searched for again if there was none. Headphones may be connected later.</summary>
    const double DeviceSearchInterval = 10.0;

    readonly ISoundDevice device;

    /// <summary>The search for a sound device. Its result says whether one was found.</summary>
    Task<bool> deviceOpening;

    /// <summary>The task that moves the sound to another device. It is complete if no move is going on.</summary>
    Task deviceSwitching = Task.CompletedTask;

    /// <summary>When the device is checked next, in seconds of the mixer's time.</summary>
    double nextDeviceCheck;

    /// <summary>Whether the device has been disconnected, and no other one found yet.</summary>
    bool isDeviceLost;

    /// <summary>Whether the log says that there is no sound device. The game looks for one again and again, but logs this only once.</summary>
    bool hasLoggedSilence;

    /// <summary>Whether the sound library is missing or useless, so that there will never be a device.</summary>
    volatile bool isSoundImpossible;

    public Mixer(ISoundDevice device)
    {
        this.device = device;
        deviceOpening = Task.Run(TryOpenDevice);
    }

    /// <summary>Whether another thread is looking for a device or moving the sound to another one.</summary>
    public bool IsDeviceChanging => !deviceSwitching.IsCompleted || !deviceOpening.IsCompleted;

    /// <summary>Whether a device has been found. Must only be read when the search has ended.</summary>
    bool HasDevice => deviceOpening.GetAwaiter().GetResult();

    void ConnectDeviceIfNeeded()
    {
        if (mixerTime < nextDeviceCheck || IsDeviceChanging || isSoundImpossible)
            return;

        if (!HasDevice)
        {
            if (!hasLoggedSilence)
                Log.Info("The game is silent until there is a sound device.");
            hasLoggedSilence = true;
            nextDeviceCheck = mixerTime + DeviceSearchInterval;
            deviceOpening = Task.Run(TryOpenDevice);
            return;
        }

        nextDeviceCheck = mixerTime + DeviceCheckInterval;
        isDeviceLost = device.IsLost;
        if (device.IsOutdated)
            deviceSwitching = Task.Run(device.SwitchToDefaultDevice);
    }

    /// <summary>Opens the first sound device. Returns false if the system has none.</summary>
    bool TryOpenDevice()
    {
        try
        {
            return device.TryOpen();
        }
        catch (Exception exception) when (exception is NoAudioHardwareException or DllNotFoundException)
        {
            isSoundImpossible = true;
            Log.Info($"The game is silent: {exception.Message}");
            return false;
        }
    }
}
