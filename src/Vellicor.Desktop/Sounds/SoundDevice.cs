using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Vellicor.Desktop;

/// <summary>
/// Moves the sound to another output device when the system's default device changes, for example because headphones are connected. By itself OpenAL,
/// the library that plays the sounds, would stay with the first device, and stay silent when that is gone.
/// </summary>
static unsafe partial class SoundDevice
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

    /// <summary>Whether the system has a device that can be opened.</summary>
    public static bool HasDevice
    {
        get
        {
            nint device = OpenDevice(name: 0);
            return device != 0 && CloseDevice(device) != 0;
        }
    }

    /// <summary>Whether the device that plays the sound has been disconnected.</summary>
    public static bool IsLost
    {
        get
        {
            int isConnected = 1;
            GetIntegers(CurrentDevice, IsConnectedQuery, 1, &isConnected);
            return isConnected == 0;
        }
    }

    /// <summary>Whether the sound should be moved to another device.</summary>
    public static bool IsOutdated => hasDefaultChanged || IsLost;

    static nint CurrentDevice => GetDeviceOfContext(GetCurrentContext());

    /// <summary>Begins to watch for changes of the default device. Must be called once, after the first device has been opened.</summary>
    public static void WatchDevices()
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

    /// <summary>Moves the sound to the system's default device. This may take a moment, and has no effect while there is no device.</summary>
    public static void SwitchToDefaultDevice()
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
