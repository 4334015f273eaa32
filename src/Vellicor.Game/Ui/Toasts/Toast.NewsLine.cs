namespace Vellicor.Game;

/// <summary>
/// The news line: messages about other players scroll through it, one after the other. A click on the underlined name opens the profile of the player.
/// </summary>
public sealed partial class Toast
{
    /// <summary>The speed of the messages in canvas units per second.</summary>
    const float ScrollSpeed = 100f;

    /// <summary>The messages that wait for the line at most. Older ones are dropped, so that the player doesn't read old news for minutes.</summary>
    const int MaxWaitingNews = 5;

    /// <summary>The position of the news line above the battle.</summary>
    static readonly Rect newsBox = new(75f, 194f, 570f, 32f);

    /// <summary>A message about another player.</summary>
    readonly record struct NewsMessage(int UserNo, string Text);

    readonly Queue<NewsMessage> waitingNews = new();
    NewsMessage currentNews;

    /// <summary>Whether <see cref="currentNews"/> is scrolling through the line.</summary>
    bool isScrolling;

    // The widgets of the news line, assigned by BuildNewsLine.
    SceneObject newsLine = null!;
    Panel newsView = null!;
    Label newsLabel = null!;

    /// <summary>The part of the message that opens the profile when it is clicked.</summary>
    Panel nameInNews = null!;

    /// <summary>Whether the player is busy with something that the line would cover: the guide, a window, or the result of a battle.</summary>
    static bool IsPlayerBusy => GuideManager.Instance.IsShown() || MainMenu.IsBattleCovered || WindowManager.Instance.IsAnyWindowOpen()
        || ItemDetails.Instance.IsShown() || BattleResultBanner.Instance.IsShown();

    public bool IsNewsLineShown() => newsLine.ActiveSelf;

    public void HideNewsLine() => newsLine.SetActive(false);

    public void OnClick_News()
    {
        // The profile must not interrupt what the player does in a window that has just opened.
        if (WindowManager.Instance.IsAnyWindowOpen())
            return;
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(this, eWindowType.PlayerProfile, currentNews.UserNo);
    }

    /// <summary>Builds the news line, which is drawn behind tooltips.</summary>
    void BuildNewsLine()
    {
        const float padding = 10f, widthForLongestMessage = 5000f;
        newsLine = Kit.Panel(CanvasLayer.Get(eCanvasLayer.Hints), "events", newsBox).Object;
        newsLine.DrawOrder = 2;
        Kit.NineSlice(newsLine, new Rect(0f, 0f, newsBox.Width, newsBox.Height), "name plate");

        // The view cuts off the message on the left and on the right. It is higher than the line, because clicks outside the view don't reach the name.
        const float viewHeight = TouchTarget.MinSize;
        float viewY = (newsBox.Height - viewHeight) / 2f;
        newsView = Kit.Panel(newsLine, "view", new Rect(padding, viewY, newsBox.Width - 2f * padding, viewHeight));
        newsView.ClipsContent = true;
        var labelBox = new Rect(0f, 0f, widthForLongestMessage, viewHeight);
        newsLabel = Kit.Label(newsView.Object, labelBox, "", Theme.Hint with { Color = Theme.Parchment });
        nameInNews = Kit.Panel(newsLabel.Object, "name", new Rect(0f, 0f, 0f, viewHeight));
        nameInNews.Object.AddComponent<Button>().Clicked = OnClick_News;
        HideNewsLine();
    }

    /// <summary>Puts the button for the profile where the message has its underlined name.</summary>
    void PlaceNameButton()
    {
        const string nameStart = "[u]", nameEnd = "[/u]";
        string text = newsLabel.Text;
        int start = Math.Max(0, text.IndexOf(nameStart, StringComparison.Ordinal));
        int end = text.IndexOf(nameEnd, StringComparison.Ordinal);
        bool hasName = end >= 0;
        nameInNews.Object.SetActive(hasName);
        if (!hasName)
            return;
        nameInNews.Object.X = Measure(text[..start]);
        nameInNews.Width = Measure(text[start..end]);

        float Measure(string textWithTags) => Kit.MeasureText(Markup.Strip(textWithTags), newsLabel.Style.Size);
    }

    /// <summary>
    /// Adds a message about another player. It is ignored during raids, and while the player is busy with something else: later it would be old news.
    /// </summary>
    void AddNews(string text, int userNo)
    {
        bool acceptsMessages = GameManager.Instance.Kind.Has(eBattleTrait.UsualScreen) && !IsPlayerBusy;
        if (!acceptsMessages)
            return;
        waitingNews.Enqueue(new NewsMessage(userNo, text));
        if (waitingNews.Count > MaxWaitingNews)
            waitingNews.Dequeue();
    }

    void ScrollNews()
    {
        // A message that has begun waits where it is until the line can be seen again.
        if (IsPlayerBusy || GameManager.Instance.IsDark)
        {
            HideNewsLine();
            return;
        }
        if (!isScrolling && !TryStartNextMessage())
            return;

        newsLabel.Object.X -= ScrollSpeed * World.DeltaTime;
        bool hasLeftLine = newsLabel.Object.X <= -newsLabel.TextSize.X;
        if (hasLeftLine)
            isScrolling = false;

        newsLine.SetActive(isScrolling || waitingNews.Count > 0);
    }

    /// <summary>
    /// Puts the next waiting message at the right end of the line, from where it scrolls to the left. Returns false if no message is waiting.
    /// </summary>
    bool TryStartNextMessage()
    {
        if (!waitingNews.TryDequeue(out NewsMessage nextMessage))
            return false;
        currentNews = nextMessage;
        isScrolling = true;
        newsLabel.Text = nextMessage.Text;
        newsLabel.Object.X = newsView.Width;
        PlaceNameButton();
        return true;
    }
}
