using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Vellicor.Desktop;

/// <summary>
/// Takes the sound where the system wants it: headphones come and go, a screen with speakers falls asleep. By itself it would stay with
/// the first device, and be over with it.
/// </summary>
static unsafe partial class SoundDevice
{
    /// <summary>The very file that MonoGame brings.</summary>
    const string Library = "openal";
    const int Connected = 0x313, UsualChanged = 0x19D6, StopsWhenLost = 0x19AB;

    static volatile bool hasOther;

    /// <summary>To be called once, when the device is open.</summary>
    public static void WatchDevices()
    {
        // What sounds meanwhile goes on with the next device.
        Disable(StopsWhenLost);
        int change = UsualChanged;
        ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<int, int, nint, int, nint, nint, void>, nint, void>)Find(0, "alcEventCallbackSOFT"))(&Hear, 0);
        ((delegate* unmanaged[Cdecl]<int, int*, byte, byte>)Find(0, "alcEventControlSOFT"))(1, &change, 1);
    }

    /// <summary>The system has a device that can be opened.</summary>
    public static bool HasDevice => Open(0) is not 0 and var device && Close(device) != 0;

    /// <summary>Nobody hears anything until there is another device.</summary>
    public static bool IsLost
    {
        get
        {
            int isConnected = 1;
            Get(Device, Connected, 1, &isConnected);
            return isConnected == 0;
        }
    }

    /// <summary>The device is gone, or the system's usual one is another now.</summary>
    public static bool IsOutdated => hasOther || IsLost;

    /// <summary>Goes over to the system's usual device. That may take a moment, and fails while there is none.</summary>
    public static void SwitchToDefaultDevice()
    {
        hasOther = false;
        _ = ((delegate* unmanaged[Cdecl]<nint, nint, nint, byte>)Find(Device, "alcReopenDeviceSOFT"))(Device, 0, 0);
    }

    static nint Device => DeviceOf(CurrentContext());

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Hear(int change, int kind, nint device, int length, nint message, nint data) => hasOther = true;

    [LibraryImport(Library, EntryPoint = "alcOpenDevice")]
    private static partial nint Open(nint name);

    [LibraryImport(Library, EntryPoint = "alcCloseDevice")]
    private static partial byte Close(nint device);

    [LibraryImport(Library, EntryPoint = "alDisable")]
    private static partial void Disable(int ability);

    [LibraryImport(Library, EntryPoint = "alcGetCurrentContext")]
    private static partial nint CurrentContext();

    [LibraryImport(Library, EntryPoint = "alcGetContextsDevice")]
    private static partial nint DeviceOf(nint context);

    [LibraryImport(Library, EntryPoint = "alcGetIntegerv")]
    private static partial void Get(nint device, int what, int count, int* values);

    [LibraryImport(Library, EntryPoint = "alcGetProcAddress", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint Find(nint device, string function);
}
