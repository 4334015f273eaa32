using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// A card on the battlefield with a mission or the day's quest. An exclamation mark means that the player still has to do the task, a question mark that a reward
/// is waiting.
/// </summary>
sealed class NoticeCard : Component
{
    const float Width = 280f, Height = 56f, MarkHeight = 32f, MarkX = 26f;

    /// <summary>Seconds that one pulse of the exclamation mark takes.</summary>
    const float RunningTime = 0.5f;

    /// <summary>Seconds that one pulse of the question mark takes.</summary>
    const float RewardTime = 0.4f;

    KitButton frame = null!;    // assigned by Build
    Sprite mark = null!;
    Label title = null!;
    Pulse pulse = new(RunningTime);
    bool hasReward;

    public string Title { set => title.Text = value; }

    public bool HasReward
    {
        set
        {
            if (hasReward != value)
                pulse = new Pulse(value ? RewardTime : RunningTime);
            hasReward = value;
            frame.BackgroundName = value ? "button HUD on" : "button HUD";
            mark.SpriteName = value ? "quest_reward" : "quest";
            ShowPulse();
        }
    }

    public static NoticeCard Build(SceneObject parent, Action clicked)
    {
        const float titleLeft = 2f * MarkX;
        const float titleTop = 6f;
        const float titleRight = Width - 12f;
        const float titleBottom = Height - 8f;

        KitButton frame = KitButton.Build(parent, new Rect(0f, 0f, Width, Height), "button HUD", clicked);
        NoticeCard card = frame.Object.AddComponent<NoticeCard>();
        card.frame = frame;

        var markBox = new Rect(MarkX, Height / 2f, MarkHeight, MarkHeight);
        card.mark = Kit.Icon(frame.Face, markBox, Util.GetAtlas(eAtlasType.UIIcon), "quest");
        card.mark.Pivot = new Vector2(0.5f);

        var titleBox = new Rect(titleLeft, titleTop, titleRight - titleLeft, titleBottom - titleTop);
        card.title = Kit.Label(frame.Face, titleBox, "", Theme.Value with { Color = Theme.Caption });
        return card;
    }

    protected override void OnFixedStep()
    {
        if (GameManager.Instance.IsPause())
            pulse.Restart();    // otherwise the mark could stay invisible during the pause
        else
            pulse.Step(World.DeltaTime);
        ShowPulse();
    }

    void ShowPulse()
    {
        float scale = hasReward ? 1f + 0.15f * pulse.Value : 1f;
        mark.Object.LocalScale = new Vector3(scale, scale, 1f);
        mark.Color = Color.White.WithOpacity(hasReward ? 1f : 1f - pulse.Value);
    }
}
