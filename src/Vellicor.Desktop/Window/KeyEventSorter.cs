namespace Vellicor.Desktop;

/// <summary>
/// Sorts the events of a frame in which the player types a text with an input method, as for Korean. The input method gets each key first and answers
/// later, on Linux only after all keys of the frame. This brings keys and letters into the order in which they were typed, and removes keys that the
/// input method has used.
/// </summary>
sealed class KeyEventSorter
{
    /// <summary>A key that has been pressed, and whose answer from the input method may still come.</summary>
    /// <param name="Press">The event that tells of the key.</param>
    /// <param name="Text">The event that inserts the key's letter, or null if the key writes none.</param>
    /// <param name="IsReturnedByInputMethod">Whether the input method has returned the key, because it has no use for it.</param>
    readonly record struct PendingKey(SdlEvent Press, SdlEvent? Text = null, bool IsReturnedByInputMethod = false);

    readonly List<SdlEvent> sortedEvents = [];

    /// <summary>Keys that still have to be passed on or removed, in the order in which they were pressed.</summary>
    readonly List<PendingKey> pendingKeys = [];

    /// <summary>Whether the input method, with which languages such as Korean are typed, has unfinished letters. Each event may change this.</summary>
    bool isComposing;

    /// <summary>
    /// Whether the input method uses the first of the <see cref="pendingKeys"/>, so that this key mustn't reach the text field. While letters are unfinished,
    /// this is assumed until an event of the input method shows that it isn't so.
    /// </summary>
    bool inputMethodTakesOldestKey;

    /// <summary>
    /// Returns the events of a frame in the order in which the player typed, without the keys that the input method has used. The returned list is reused by
    /// the next call.
    /// </summary>
    /// <param name="wasComposing">Whether the input method had unfinished letters before these events.</param>
    public List<SdlEvent> SortWithoutInputMethodKeys(List<SdlEvent> events, bool wasComposing)
    {
        sortedEvents.Clear();
        isComposing = wasComposing;
        inputMethodTakesOldestKey = isComposing;
        bool hasJustAddedRemoval = false;
        for (int i = 0; i < events.Count; i++)
        {
            SdlEvent sdlEvent = events[i];
            SdlEventType previousType = i > 0 ? events[i - 1].Type : default;
            SdlEventType nextType = i + 1 < events.Count ? events[i + 1].Type : default;

            // With an event without text, the input method reports that it has removed its unfinished letters. Such an event isn't passed on if it repeats one
            // that has just been passed on, or if the finished letters follow at once.
            bool removesUnfinishedLetters = sdlEvent.Type == SdlEventType.TextEditing && sdlEvent.Text.Length == 0;
            bool doFinishedLettersFollow = nextType == SdlEventType.TextInput;
            bool isPointlessRemoval = removesUnfinishedLetters && (hasJustAddedRemoval || doFinishedLettersFollow);
            hasJustAddedRemoval = removesUnfinishedLetters && !isPointlessRemoval;
            if (!isPointlessRemoval)
                Add(sdlEvent, previousType);
        }
        PassOnAllPendingKeys();
        return sortedEvents;
    }

    void Add(in SdlEvent sdlEvent, SdlEventType previousType)
    {
        switch (sdlEvent.Type)
        {
            case SdlEventType.RawKeyPress:
                pendingKeys.Add(new PendingKey(sdlEvent, GetTextOfKey(sdlEvent)));
                break;

            case SdlEventType.KeyDown when previousType == SdlEventType.RawKeyPress:
                pendingKeys[^1] = new PendingKey(sdlEvent, IsReturnedByInputMethod: true);
                break;

            case SdlEventType.KeyDown:
                PassOnAllPendingKeys();
                pendingKeys.Add(new PendingKey(sdlEvent));
                break;

            case SdlEventType.TextInput when previousType == SdlEventType.KeyDown
                && pendingKeys is [.., { IsReturnedByInputMethod: true } latestKey] && !IsKorean(sdlEvent.Text):
                pendingKeys[^1] = latestKey with { Text = sdlEvent };
                break;

            case SdlEventType.TextInput:
                sortedEvents.Add(sdlEvent);
                isComposing = false;
                // The oldest pending key has finished these letters. In Korean, this key also has its own effect, so it must reach the text field. In other
                // languages, it only finishes the word.
                inputMethodTakesOldestKey = !IsKorean(sdlEvent.Text);
                break;

            case SdlEventType.TextEditing or SdlEventType.LongTextEditing:
                sortedEvents.Add(sdlEvent);
                isComposing = sdlEvent.Text.Length > 0;
                inputMethodTakesOldestKey |= isComposing;
                PassOnOldestPendingKey();
                break;

            default:
                sortedEvents.Add(sdlEvent);
                break;
        }
    }

    /// <summary>Passes on all pending keys that the input method hasn't used. Called when the input method won't answer to them any more.</summary>
    void PassOnAllPendingKeys()
    {
        foreach (PendingKey key in pendingKeys)
            AddUnlessTaken(key, isTakenByInputMethod: inputMethodTakesOldestKey);
        pendingKeys.Clear();
        inputMethodTakesOldestKey = isComposing;
    }

    /// <summary>Passes the oldest pending key on to the text field, unless the input method has used it.</summary>
    void PassOnOldestPendingKey()
    {
        if (pendingKeys.Count > 0)
        {
            AddUnlessTaken(pendingKeys[0], isTakenByInputMethod: inputMethodTakesOldestKey);
            pendingKeys.RemoveAt(0);
        }
        inputMethodTakesOldestKey = isComposing;
    }

    /// <summary>Adds a key and its letter to the sorted events, unless the input method has used the key.</summary>
    void AddUnlessTaken(in PendingKey key, bool isTakenByInputMethod)
    {
        if (isTakenByInputMethod && !key.IsReturnedByInputMethod)
            return;
        sortedEvents.Add(key.Press with { Type = SdlEventType.KeyDown });
        if (key.Text is { } text)
            sortedEvents.Add(text);
    }

    static SdlEvent? GetTextOfKey(in SdlEvent keyPress) =>
        keyPress.LatinLetter == 0 ? null : SdlEvent.CreateText(SdlEventType.TextInput, $"{(char)keyPress.LatinLetter}");

    /// <summary>Whether a text ends with a Korean syllable or letter.</summary>
    static bool IsKorean(string text) => text is [.., (>= '가' and <= '힣') or (>= 'ㄱ' and <= 'ㅣ')];
}
