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

    /// <summary>Whether the input method has unfinished letters after the events that have been sorted so far.</summary>
    bool isComposing;

    /// <summary>Whether the input method has used the oldest pending key. That key then mustn't reach the text field.</summary>
    bool hasInputMethodUsedOldestKey;

    /// <summary>Sorts the events of a frame. The returned list is reused by the next call.</summary>
    /// <param name="wasComposing">Whether the input method had unfinished letters before these events.</param>
    public List<SdlEvent> SortAndRemoveUsedKeys(List<SdlEvent> events, bool wasComposing)
    {
        sortedEvents.Clear();
        isComposing = wasComposing;
        AssumeNextKeyIsUsedWhileComposing();
        bool hasJustAddedRemoval = false;
        for (int i = 0; i < events.Count; i++)
        {
            SdlEvent sdlEvent = events[i];
            SdlEventType previousType = i > 0 ? events[i - 1].Type : default;
            SdlEventType nextType = i + 1 < events.Count ? events[i + 1].Type : default;

            // The input method reports that it has removed the unfinished letters. This report is left out if it comes a second time, or if the
            // finished letters follow at once.
            bool removesUnfinishedLetters = sdlEvent.Type == SdlEventType.TextEditing && sdlEvent.Text.Length == 0;
            bool doFinishedLettersFollow = nextType == SdlEventType.TextInput;
            bool isPointlessRemoval = removesUnfinishedLetters && (hasJustAddedRemoval || doFinishedLettersFollow);
            hasJustAddedRemoval = removesUnfinishedLetters && !isPointlessRemoval;
            if (!isPointlessRemoval)
                Add(sdlEvent, previousType);
        }
        ReleaseAllKeys();
        return sortedEvents;
    }

    /// <summary>While letters are unfinished, assumes that the input method uses the next key. If it doesn't, its next event corrects this.</summary>
    void AssumeNextKeyIsUsedWhileComposing() => hasInputMethodUsedOldestKey = isComposing;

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
                ReleaseAllKeys();
                pendingKeys.Add(new PendingKey(sdlEvent));
                break;

            case SdlEventType.TextInput when previousType == SdlEventType.KeyDown
                && pendingKeys is [.., { IsReturnedByInputMethod: true } latestKey] && !IsKorean(sdlEvent.Text):
                pendingKeys[^1] = latestKey with { Text = sdlEvent };
                break;

            case SdlEventType.TextInput:
                sortedEvents.Add(sdlEvent);
                isComposing = false;
                // In Korean, the input method finishes a syllable when the next key is pressed, and that key still has its own effect. In other
                // languages, the key that finishes a word only chooses it and has no other effect.
                hasInputMethodUsedOldestKey = !IsKorean(sdlEvent.Text);
                break;

            case SdlEventType.TextEditing or SdlEventType.LongTextEditing:
                sortedEvents.Add(sdlEvent);
                isComposing = sdlEvent.Text.Length > 0;
                hasInputMethodUsedOldestKey |= isComposing;
                ReleaseOldestKey();
                break;

            default:
                sortedEvents.Add(sdlEvent);
                break;
        }
    }

    /// <summary>Passes on all pending keys that the input method hasn't used. Called when the input method won't answer to them any more.</summary>
    void ReleaseAllKeys()
    {
        foreach (PendingKey key in pendingKeys)
            AddUnlessUsed(key, isUsed: hasInputMethodUsedOldestKey);
        pendingKeys.Clear();
        AssumeNextKeyIsUsedWhileComposing();
    }

    /// <summary>Passes the oldest pending key on to the text field, unless the input method has used it.</summary>
    void ReleaseOldestKey()
    {
        if (pendingKeys.Count > 0)
        {
            AddUnlessUsed(pendingKeys[0], isUsed: hasInputMethodUsedOldestKey);
            pendingKeys.RemoveAt(0);
        }
        AssumeNextKeyIsUsedWhileComposing();
    }

    /// <summary>Adds a key and its letter to the sorted events, unless the input method has used the key.</summary>
    void AddUnlessUsed(in PendingKey key, bool isUsed)
    {
        if (isUsed && !key.IsReturnedByInputMethod)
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
