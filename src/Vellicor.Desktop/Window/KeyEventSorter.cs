namespace Vellicor.Desktop;

/// <summary>
/// While a text is typed, the system's input help hears each key first, and its answer comes later, on Linux after all keys of the frame.
/// This puts keys and answers in the order in which they were typed, and leaves out the keys that the input help has used.
/// </summary>
sealed class KeyEventSorter
{
    /// <param name="IsFree">The input help has said that it has no use for it.</param>
    readonly record struct Key(SdlEvent Press, SdlEvent? Text = null, bool IsFree = false);

    readonly List<SdlEvent> ordered = [];
    readonly List<Key> open = [];
    bool isComposing, isUsed;

    /// <param name="wasComposing">There were unfinished letters before these events.</param>
    public List<SdlEvent> Sort(List<SdlEvent> events, bool wasComposing)
    {
        ordered.Clear();
        isComposing = isUsed = wasComposing;
        bool isTwin = false;
        for (int i = 0; i < events.Count; i++)
        {
            SdlEvent next = events[i];
            SdlEventType before = i > 0 ? events[i - 1].Type : default;
            bool isEmpty = next.Type == SdlEventType.TextEditing && next.Text.Length == 0;
            // Letters are taken out before they come back finished, and some input helps say twice that none are left.
            if (isEmpty && (isTwin || i + 1 < events.Count && events[i + 1].Type == SdlEventType.TextInput))
            {
                isTwin = false;
                continue;
            }
            isTwin = isEmpty;
            Hear(next, before);
        }
        CloseAll();
        return ordered;
    }

    void Hear(in SdlEvent next, SdlEventType before)
    {
        switch (next.Type)
        {
            case SdlEventType.System:
                open.Add(new Key(next, next.LatinLetter == 0 ? null : SdlEvent.CreateText(SdlEventType.TextInput, $"{(char)next.LatinLetter}")));
                break;
            case SdlEventType.KeyDown when before == SdlEventType.System:
                open[^1] = new Key(next, IsFree: true);
                break;
            case SdlEventType.KeyDown:
                CloseAll();
                open.Add(new Key(next));
                break;
            case SdlEventType.TextInput when before == SdlEventType.KeyDown && open is [.., { IsFree: true } key] && !IsKorean(next.Text):
                open[^1] = key with { Text = next };
                break;
            case SdlEventType.TextInput:
                ordered.Add(next);
                isComposing = false;
                // Whatever comes next finishes a Korean syllable, and counts. Elsewhere the key has chosen between several words.
                isUsed = !IsKorean(next.Text);
                break;
            case SdlEventType.TextEditing or SdlEventType.LongTextEditing:
                ordered.Add(next);
                isComposing = next.Text.Length > 0;
                isUsed |= isComposing;
                Close();
                break;
            default:
                ordered.Add(next);
                break;
        }
    }

    void CloseAll()
    {
        bool areUsed = isUsed;
        for (; open.Count > 0; isUsed = areUsed)
            Close();
        isUsed = isComposing;
    }

    /// <summary>The oldest key has had its answer.</summary>
    void Close()
    {
        if (open.Count > 0)
        {
            Key key = open[0];
            open.RemoveAt(0);
            if (key.IsFree || !isUsed)
                Give(key);
        }
        isUsed = isComposing;
    }

    void Give(in Key key)
    {
        ordered.Add(key.Press with { Type = SdlEventType.KeyDown });
        if (key.Text is { } text)
            ordered.Add(text);
    }

    static bool IsKorean(string text) => text is [.., (>= '가' and <= '힣') or (>= 'ㄱ' and <= 'ㅣ')];
}
