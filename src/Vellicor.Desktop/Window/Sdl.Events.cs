using System.Runtime.InteropServices;

namespace Vellicor.Desktop;

// Functions of SDL for events and text input
static unsafe partial class Sdl
{
    /// <summary>Fetches the events that the system has for the window. They are then read with <see cref="TryGetEvent"/>.</summary>
    [LibraryImport(Library, EntryPoint = "SDL_PumpEvents")]
    public static partial void PumpEvents();

    /// <summary>Removes the oldest fetched event from the queue. Returns false if there is none.</summary>
    public static bool TryGetEvent(out SdlEvent sdlEvent)
    {
        const int getAndRemove = 2;
        const uint firstType = 0;
        const uint lastType = 0xFFFF;
        return PeepEvents(out sdlEvent, maxCount: 1, getAndRemove, firstType, lastType) > 0;
    }

    /// <returns>Number of events that were read, or a negative value after an error.</returns>
    [LibraryImport(Library, EntryPoint = "SDL_PeepEvents")]
    private static partial int PeepEvents(out SdlEvent events, int maxCount, int action, uint firstType, uint lastType);

    /// <returns>1 if the event was added.</returns>
    [LibraryImport(Library, EntryPoint = "SDL_PushEvent")]
    public static partial int PushEvent(in SdlEvent sdlEvent);

    /// <summary>Sets whether events of a type are reported at all.</summary>
    public static void EnableEvents(SdlEventType type, bool isEnabled) => _ = SetEventState(type, isEnabled ? 1 : 0);

    [LibraryImport(Library, EntryPoint = "SDL_EventState")]
    private static partial byte SetEventState(SdlEventType type, int state);

    /// <summary>Lets SDL call a function with each event as soon as it occurs, before it enters the queue.</summary>
    [LibraryImport(Library, EntryPoint = "SDL_AddEventWatch")]
    public static partial void AddEventWatch(delegate* unmanaged[Cdecl]<nint, SdlEvent*, int> watch, nint data);

    [LibraryImport(Library, EntryPoint = "SDL_DelEventWatch")]
    public static partial void RemoveEventWatch(delegate* unmanaged[Cdecl]<nint, SdlEvent*, int> watch, nint data);

    /// <summary>The bits of the modifier keys that are pressed, such as shift.</summary>
    [LibraryImport(Library, EntryPoint = "SDL_GetModState")]
    public static partial int GetModifiers();

    [LibraryImport(Library, EntryPoint = "SDL_SetModState")]
    public static partial void SetModifiers(int modifiers);

    [LibraryImport(Library, EntryPoint = "SDL_StartTextInput")]
    public static partial void StartTextInput();

    [LibraryImport(Library, EntryPoint = "SDL_StopTextInput")]
    public static partial void StopTextInput();

    /// <summary>Tells the input method where the text is typed, in pixels of the window.</summary>
    [LibraryImport(Library, EntryPoint = "SDL_SetTextInputRect")]
    public static partial void SetTextInputRect(in Box area);
}
