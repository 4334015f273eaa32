namespace Vellicor.Game;

/// <summary>
/// Shows cards and windows that the player hasn't asked for. All cards share one position over the battle: the newest comes first, and then they take turns.
/// Nothing appears while the player is busy, for example in a window, in the chat or in a raid.
/// </summary>
public sealed class NoticeQueue : SingletonComponent<NoticeQueue>
{
    /// <summary>Seconds for which a card is shown when others are waiting.</summary>
    const float DisplayTime = 12f;

    /// <summary>Seconds for which a new card ignores clicks, because the player may not have noticed yet that the card has changed.</summary>
    const float ReactionTime = 0.5f;

    /// <summary>The cards. The first one is visible.</summary>
    readonly List<SceneObject> cards = [];

    readonly Queue<Action> waitingWindows = new();

    /// <summary>Seconds for which the first card has been visible.</summary>
    float secondsOfFirstCard;

    /// <summary>Whether something may appear that the player hasn't asked for.</summary>
    static bool MayInterruptPlayer => !WindowManager.Instance.IsAnyWindowOpen() && !GuideManager.Instance.IsShown()
        && !SystemPopupManager.IsShown() && !LoadingManager.Instance.Object.ActiveSelf
        && !ChatManager.Instance.IsShown() && !HeroEquipmentUI.Instance.IsShown()
        && GameManager.Instance.GetCurrentGameType() == eGameType.Stage;

    /// <summary>
    /// Adds a card, and shows it next. The cards that were added earlier follow after it. The card must be registered for the area
    /// <see cref="eHudPlace.Notices"/>.
    /// </summary>
    public void Show(SceneObject card)
    {
        if (cards.Contains(card))
            return;
        card.SetActive(false);
        cards.Insert(0, card);
        secondsOfFirstCard = 0f;
    }

    public void Hide(SceneObject card)
    {
        if (card.ActiveSelf)
            secondsOfFirstCard = 0f;
        cards.Remove(card);
        card.SetActive(false);
    }

    /// <summary>Whether the visible card has been there long enough for the player to notice it.</summary>
    public bool AcceptsClicks => secondsOfFirstCard >= ReactionTime;

    /// <summary>Whether the card is visible or waits for its turn.</summary>
    public bool IsShown(SceneObject card) => cards.Contains(card);

    /// <summary>Opens a window that the player hasn't asked for, as soon as nothing else is open.</summary>
    public void OpenWhenNothingIsOpen(Action open) => waitingWindows.Enqueue(open);

    protected override void OnFrame()
    {
        bool isEmpty = cards.Count == 0 && waitingWindows.Count == 0;
        if (isEmpty || !MayInterruptPlayer)
            return;
        if (waitingWindows.TryDequeue(out Action? openWindow))
            openWindow();
        LetCardsTakeTurns();
    }

    /// <summary>Shows the first card. After a while, the next card becomes the first one.</summary>
    void LetCardsTakeTurns()
    {
        secondsOfFirstCard += FrameTime;
        bool mustShowNextCard = cards.Count > 1 && secondsOfFirstCard >= DisplayTime;
        if (mustShowNextCard)
            MoveFirstCardToEnd();
        for (int i = 0; i < cards.Count; i++)
            cards[i].SetActive(i == 0);
    }

    void MoveFirstCardToEnd()
    {
        SceneObject firstCard = cards[0];
        cards.RemoveAt(0);
        cards.Add(firstCard);
        secondsOfFirstCard = 0f;
    }
}
