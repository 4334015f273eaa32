namespace Vellicor.Game;

/// <summary>A card on the battle picture that comes by itself, and waits for its turn among the others.</summary>
public abstract class Notice<T> : SingletonMono_Destroyable<T> where T : Notice<T>, new()
{
    private protected NoticeCard Card { get; private set; } = null!;    // bound by BuildCard

    /// <summary>It is seen now, or waits for its turn.</summary>
    public bool IsShow() => NoticeQueue.Instance.IsShow(Card.Object);

    public void Hide() => NoticeQueue.Instance.Hide(Card.Object);

    public abstract void OnClick_Item();

    protected static SceneObject BuildCard()
    {
        var root = new SceneObject(typeof(T).Name, World.Current.Root);
        T notice = root.AddComponent<T>();
        notice.Card = NoticeCard.Build(root, notice.OnTouch);
        notice.Hide();
        return root;
    }

    void OnTouch()
    {
        if (NoticeQueue.Instance.IsSeen)
            OnClick_Item();
    }

    protected void Appear() => NoticeQueue.Instance.Show(Card.Object);
}
