using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Microsoft.Xna.Framework.Audio;

namespace Vellicor.Desktop;

/// <summary>
/// Plays sounds with OpenAL, the library that MonoGame uses, and can move them to another device, for example because headphones are connected. By
/// itself OpenAL would stay with the first device, and stay silent when that is gone.
/// </summary>
sealed unsafe partial class SoundDevice : ISoundDevice
{
    /// <summary>The name by which the system finds the OpenAL library that MonoGame has loaded.</summary>
    const string Library = "openal";

    // OpenAL's numbers for ALC_CONNECTED, ALC_EVENT_TYPE_DEFAULT_DEVICE_CHANGED_SOFT and AL_STOP_SOURCES_ON_DISCONNECT_SOFT
    const int IsConnectedQuery = 0x313;
    const int DefaultDeviceChangedEvent = 0x19D6;
    const int StopSourcesOnDisconnect = 0x19AB;
    const nint AnyDevice = 0;

    /// <summary>Whether the operating system has another default sound device since the game last moved its sound to the default device.</summary>
    static volatile bool hasDefaultChanged;

    public bool IsLost
    {
        get
        {
            int isConnected = 1;
            GetIntegers(CurrentDevice, IsConnectedQuery, 1, &isConnected);
            return isConnected == 0;
        }
    }

    public bool IsOutdated => hasDefaultChanged || IsLost;

    /// <summary>Whether the system has a device that can be opened.</summary>
    static bool HasDevice
    {
        get
        {
            nint device = OpenDevice(name: 0);
            return device != 0 && CloseDevice(device) != 0;
        }
    }

    static nint CurrentDevice => GetDeviceOfContext(GetCurrentContext());

    public bool TryOpen()
    {
        // If MonoGame fails to open a device, it never tries again. So it is only asked when a device exists.
        if (!HasDevice)
            return false;
        SoundEffect.Initialize();
        WatchDevices();
        return true;
    }

    public ISoundOutput? TryCreateOutput(int sampleRate)
    {
        try
        {
            return new SoundOutput(sampleRate);
        }
        catch (InstancePlayLimitException)
        {
            return null;
        }
    }

    /// <summary>Begins to watch for changes of the default device. Must be called once, after the first device has been opened.</summary>
    static void WatchDevices()
    {
        // Keeps OpenAL from ending all sounds when a device is disconnected. They continue on the next device.
        Disable(StopSourcesOnDisconnect);
        SetEventCallback(&HandleDeviceEvent);
        EnableEvent(DefaultDeviceChangedEvent);
    }

    static void SetEventCallback(delegate* unmanaged[Cdecl]<int, int, nint, int, nint, nint, void> callback)
    {
        const nint noData = 0;
        nint function = FindFunction(AnyDevice, "alcEventCallbackSOFT");
        var setCallback = (delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<int, int, nint, int, nint, nint, void>, nint, void>)function;
        setCallback(callback, noData);
    }

    static void EnableEvent(int eventType)
    {
        const int eventCount = 1;
        const byte enable = 1;
        var controlEvents = (delegate* unmanaged[Cdecl]<int, int*, byte, byte>)FindFunction(AnyDevice, "alcEventControlSOFT");
        controlEvents(eventCount, &eventType, enable);
    }

    public void SwitchToDefaultDevice()
    {
        hasDefaultChanged = false;
        nint device = CurrentDevice;
        var reopenDevice = (delegate* unmanaged[Cdecl]<nint, nint, nint, byte>)FindFunction(device, "alcReopenDeviceSOFT");
        const nint defaultDevice = 0;
        const nint defaultSettings = 0;
        _ = reopenDevice(device, defaultDevice, defaultSettings);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void HandleDeviceEvent(int eventType, int deviceType, nint device, int messageLength, nint message, nint data) => hasDefaultChanged = true;

    [LibraryImport(Library, EntryPoint = "alcOpenDevice")]
    private static partial nint OpenDevice(nint name);

    [LibraryImport(Library, EntryPoint = "alcCloseDevice")]
    private static partial byte CloseDevice(nint device);

    [LibraryImport(Library, EntryPoint = "alDisable")]
    private static partial void Disable(int capability);

    [LibraryImport(Library, EntryPoint = "alcGetCurrentContext")]
    private static partial nint GetCurrentContext();

    [LibraryImport(Library, EntryPoint = "alcGetContextsDevice")]
    private static partial nint GetDeviceOfContext(nint context);

    [LibraryImport(Library, EntryPoint = "alcGetIntegerv")]
    private static partial void GetIntegers(nint device, int query, int count, int* values);

    [LibraryImport(Library, EntryPoint = "alcGetProcAddress", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint FindFunction(nint device, string name);
}
