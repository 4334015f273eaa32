namespace Vellicor.Game;

/// <summary>
/// A card over the battle that appears without being asked for, for example with a finished quest. The cards take turns, see <see cref="NoticeQueue"/>.
/// </summary>
public abstract class Notice<T> : SingletonComponent<T> where T : Notice<T>, new()
{
    private protected NoticeCard Card { get; private set; } = null!;    // BuildCard sets it.

    /// <summary>Whether the card is visible or waits for its turn.</summary>
    public bool IsShown() => NoticeQueue.Instance.IsShown(Card.Object);

    public void Hide() => NoticeQueue.Instance.Hide(Card.Object);

    public abstract void OnClick_Notice();

    protected static SceneObject BuildCard()
    {
        var root = new SceneObject(typeof(T).Name, World.Current.Root);
        T notice = root.AddComponent<T>();
        notice.Card = NoticeCard.Build(root, notice.OnClick_Card);
        notice.Hide();
        return root;
    }

    /// <summary>
    /// Handles a click on the card. A click on a card that has only just appeared is ignored, because the player may have meant the card before it.
    /// </summary>
    void OnClick_Card()
    {
        if (NoticeQueue.Instance.AcceptsClicks)
            OnClick_Notice();
    }

    /// <summary>Shows this card before all cards that are waiting for their turn.</summary>
    protected void Appear() => NoticeQueue.Instance.Show(Card.Object);
}
