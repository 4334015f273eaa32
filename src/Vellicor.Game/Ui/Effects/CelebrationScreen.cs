using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// Celebrates for a second or two what the player has reached: the screen dims, rays turn behind the hero or piece, and the new number rolls
/// up. A touch or the back key ends it. It only shows what has happened already.
/// </summary>
public sealed class CelebrationScreen : SingletonMono_Destroyable<CelebrationScreen>
{
    const float Lifetime = 1.9f, OpenTime = 0.35f, CloseTime = 0.2f, RollStart = 0.35f, RollTime = 0.6f, RaysSize = 620f, RaysTurn = 25f;
    const float FigureSize = 2.1f, HopTime = 0.5f, HopHeight = 26f, ItemSize = 136f, RewardSize = 88f, RewardPitch = 100f;
    const int MaxRewards = 4;

    static readonly Vector2 middle = new(360f, 560f);

    static readonly TextStyle
        titleStyle = Theme.WindowTitle with { Size = 44f, Outline = 7f },
        numberStyle = Theme.Amount with { Size = 34f, Outline = 6f },
        gainStyle = numberStyle with { Size = 26f, Color = Theme.Bonus };

    static readonly Atlas figures = new("Unit");

    readonly Queue<(Celebration News, Action? After)> waiting = new();
    readonly MailBoxAssetItem[] rewards = new MailBoxAssetItem[MaxRewards];
    Panel cover = null!, stage = null!;    // bound by Build
    Sprite dimmer = null!, rays = null!, figure = null!;
    ItemCell cell = null!;
    StarRow stars = null!;
    Label title = null!, number = null!, gain = null!;
    Celebration? news;
    Action? after;
    float age;
    long written;

    static SceneObject Build()
    {
        var root = new SceneObject(nameof(CelebrationScreen), CanvasLayer.Get(eCanvasLayer.Hints)) { DrawOrder = 3 };
        CelebrationScreen moment = root.AddComponent<CelebrationScreen>();
        moment.cover = Kit.Panel(root, "cover", new Rect(0f, 0f, Canvas.Width, Canvas.Height));
        moment.cover.BlocksTouches = true;
        moment.cover.Object.AddComponent<Button>().Clicked = moment.Skip;
        moment.dimmer = Kit.Picture(root, new Rect(0f, 0f, Canvas.Width, Canvas.Height), Kit.Atlas, "white");
        moment.rays = Kit.Picture(root, new Rect(middle.X, middle.Y, RaysSize, RaysSize), Kit.Atlas, "rays");
        moment.rays.Pivot = new Vector2(0.5f);
        moment.stage = Kit.Panel(root, "stage", new Rect(0f, 0f, Canvas.Width, Canvas.Height));
        SceneObject content = moment.stage.Object;
        moment.figure = Kit.Picture(content, new Rect(middle.X, middle.Y + 90f, 0f, 0f), atlas: null, "");
        moment.cell = Kit.Cell(content, middle.X - ItemSize / 2f, middle.Y - ItemSize / 2f, ItemSize, hasGradeFrame: true);
        moment.title = Kit.Label(content, new Rect(40f, 296f, 640f, 60f), "", titleStyle, TextAlign.Centre);
        moment.stars = Kit.Stars(content, middle.X - 2f * (4f * StarRow.Pitch + StarRow.StarSize) / 2f, 676f, scale: 2f);
        moment.number = Kit.Label(content, new Rect(40f, 728f, 640f, 48f), "", numberStyle, TextAlign.Centre);
        moment.gain = Kit.Label(content, new Rect(40f, 774f, 640f, 38f), "", gainStyle, TextAlign.Centre);
        for (int i = 0; i < MaxRewards; i++)
            moment.rewards[i] = MailBoxAssetItem.Build(content, 0f, middle.Y - RewardSize / 2f, RewardSize);
        root.SetActive(false);
        return root;
    }

    public bool IsShow() => Object.ActiveSelf;

    /// <param name="after">What is said when it is over. Without a screen it is said at once.</param>
    public static void Show(Celebration news, Action? after = null)
    {
        if (!GameManager.Instance.hasScreen || SystemUtil.Instance.IsPowerSavingMode())
        {
            after?.Invoke();
            return;
        }
        CelebrationScreen moment = Instance;
        if (moment.IsShow())
            moment.waiting.Enqueue((news, after));
        else
            moment.Begin(news, after);
    }

    /// <summary>Ends the one that is shown.</summary>
    public void Skip()
    {
        if (news is null)
            return;
        Action? told = after;
        (news, after) = (null, null);
        Object.SetActive(false);
        told?.Invoke();
        if (waiting.TryDequeue(out var next))
            Begin(next.News, next.After);
    }

    /// <summary>The back key ends it before it closes the window below.</summary>
    internal static bool SkipByBackKey() => BackKeyAttribute.Close(Instance.IsShow(), Instance.Skip);

    void Begin(Celebration news, Action? after)
    {
        (this.news, this.after, age, written) = (news, after, 0f, long.MinValue);
        title.Text = news.Title;
        figure.Object.SetActive(news.Hero is not null);
        if (news.Hero is { } hero)
        {
            figure.SetPicture(figures, $"{hero}/cheer/0");
            figure.SetNativeSize();
        }
        cell.Object.SetActive(news.Item is not null);
        if (news.Item is { } item)
            cell.Show(item.ToCell() with { Count = "", Reinforce = "" });
        stars.Object.SetActive(news.Stars > 0);
        stars.Show(news.Stars);
        ShowRewards(news);
        number.Text = gain.Text = "";
        Object.SetActive(true);
        SoundManager.Instance.PlaySound("fanfare-short");
        Follow(news);
    }

    void ShowRewards(Celebration news)
    {
        int count = Math.Min(news.Rewards.Count, MaxRewards);
        float x = middle.X - (count * RewardPitch - (RewardPitch - RewardSize)) / 2f;
        for (int i = 0; i < MaxRewards; i++)
        {
            rewards[i].SetActive(i < count);
            if (i >= count)
                continue;
            rewards[i].Init(news.Rewards[i]);
            rewards[i].Object.X = x + i * RewardPitch;
        }
    }

    protected override void OnFrame()
    {
        age += FrameTime;
        if (age >= Lifetime)
            Skip();
        else if (news is { } shown)
            Follow(shown);
    }

    void Follow(Celebration shown)
    {
        float opened = Math.Min(age / OpenTime, 1f), strength = Math.Min(Math.Min(age / 0.12f, 1f), Math.Clamp((Lifetime - age) / CloseTime, 0f, 1f));
        bool isFading = age >= Lifetime - CloseTime;
        if (isFading && cover.Object.ActiveSelf)
            World.Pointer.IgnoreRepeatedTouches();    // a hand that hasn't moved meant the moment
        cover.Object.SetActive(!isFading);    // whoever sees the window below again means that
        dimmer.Color = Theme.BackdropColor with { A = 0.8f * strength };
        rays.Color = Color.White.WithOpacity(0.9f * strength);
        rays.Object.LocalRotation = new Vector3(0f, 0f, age * RaysTurn);
        rays.Object.LocalScale = new Vector3(new Vector2(Easings.Open(opened)), 1f);
        stage.Alpha = strength;
        stage.Object.ScaleAroundCentre(stage.Size / 2f, stage.Size, Easings.Open(opened));
        float hop = MathF.Abs(MathF.Sin(age / HopTime * MathF.PI));
        figure.Object.Y = middle.Y + 90f - hop * HopHeight;
        figure.Object.LocalScale = new Vector3(FigureSize * (1.03f - 0.03f * hop), FigureSize * (0.95f + 0.05f * hop), 1f);
        Roll(shown);
    }

    /// <summary>The number, and once it stands, what was gained.</summary>
    void Roll(Celebration shown)
    {
        if (shown.From == shown.To)
            return;
        float share = Math.Clamp((age - RollStart) / RollTime, 0f, 1f);
        long value = share >= 1f ? shown.To : shown.From + (long)((shown.To - shown.From) * (double)Easings.Out(share));
        if (value != written)
            number.Text = shown.Name.Length > 0 ? $"{shown.Name} {value.ToNumberFormat()}" : $"+{value}";
        written = value;
        if (share >= 1f && shown.Name.Length > 0 && gain.Text.Length == 0)
            gain.Text = $"+{(shown.To - shown.From).ToNumberFormat()}";
    }
}
