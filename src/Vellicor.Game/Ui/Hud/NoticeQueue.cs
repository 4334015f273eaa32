namespace Vellicor.Game;

/// <summary>
/// Cards that come by themselves share one place on the battle picture: the newest first, then each in its turn. Nothing
/// comes by itself over a window, the chat or the guide, into a battle of another kind, or while the player waits for a window from the server.
/// </summary>
public sealed class NoticeQueue : SingletonMono_Destroyable<NoticeQueue>
{
    /// <summary>Seconds until the next card, when several wait.</summary>
    const float DisplayTime = 12f;

    /// <summary>Seconds in which a hand doesn't notice yet that another card stands there.</summary>
    const float Reaction = 0.5f;

    readonly List<SceneObject> cards = [];
    readonly Queue<Action> windows = new();
    float shownFor;

    static bool IsFree => !MessageBoxManager.Instance.IsActiveMessageBox() && !GuideManager.Instance.IsShow()
        && !SystemPopupManager.IsShow() && !LoadingManager.Instance.Object.ActiveSelf
        && !ChatManager.Instance.IsShow() && !CharacterInventoryUI.Instance.IsShow()
        && GameManager.Instance.GetCurrentGameType() == eGameType.Stage;

    /// <summary>The card has something to say; its object stands in <see cref="eHudPlace.Notices"/>.</summary>
    public void Show(SceneObject card)
    {
        if (cards.Contains(card))
            return;
        card.SetActive(false);
        cards.Insert(0, card);
        shownFor = 0f;
    }

    public void Hide(SceneObject card)
    {
        if (card.ActiveSelf)
            shownFor = 0f;
        cards.Remove(card);
        card.SetActive(false);
    }

    /// <summary>The card in front has been there long enough to be meant by a touch.</summary>
    public bool IsSeen => shownFor >= Reaction;

    /// <summary>The card is seen now, or waits for its turn.</summary>
    public bool IsShow(SceneObject card) => cards.Contains(card);

    /// <summary>For a window that the player hasn't asked for: it opens when nothing else is open.</summary>
    public void OpenWhenNothingIsOpen(Action open) => windows.Enqueue(open);

    protected override void OnFrame()
    {
        if (cards.Count == 0 && windows.Count == 0 || !IsFree)
            return;
        if (windows.TryDequeue(out Action? open))
            open();
        shownFor += FrameTime;
        if (cards.Count > 1 && shownFor >= DisplayTime)
        {
            SceneObject first = cards[0];
            cards.RemoveAt(0);
            cards.Add(first);
            shownFor = 0f;
        }
        for (int i = 0; i < cards.Count; i++)
            cards[i].SetActive(i == 0);
    }
}
