using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// A card on the battlefield with a mission or the day's quest. An exclamation mark means that the player still has to do the task, a question mark that a
/// reward is waiting.
/// </summary>
sealed class NoticeCard : Component
{
    const float Width = 280f, Height = 56f, SignHeight = 32f, SignX = 22f;

    /// <summary>Seconds in which the exclamation mark fades out, and in which it fades in again.</summary>
    const float TaskPulseTime = 0.5f;

    /// <summary>Seconds in which the question mark grows, and in which it shrinks again.</summary>
    const float RewardPulseTime = 0.4f;

    /// <summary>The ratio by which the question mark grows.</summary>
    const float RewardSignGrowth = 0.15f;

    KitButton button = null!;    // assigned by Build

    /// <summary>The exclamation mark or question mark.</summary>
    Sprite sign = null!;
    Label titleLabel = null!;
    Pulse pulse = new(TaskPulseTime);
    bool hasReward;

    public string Title { set => titleLabel.Text = value; }

    public bool HasReward
    {
        set
        {
            if (hasReward != value)
                pulse = new Pulse(value ? RewardPulseTime : TaskPulseTime);
            hasReward = value;
            button.BackgroundName = value ? "button HUD on" : "button HUD";
            sign.SpriteName = value ? "quest_reward" : "quest";
            ShowPulse();
        }
    }

    public static NoticeCard Build(SceneObject parent, Action onClicked)
    {
        const float titleLeft = 2f * SignX;
        const float titleTop = 5f;
        const float titleRight = Width - 8f;
        const float titleBottom = Height - 7f;

        KitButton button = KitButton.Build(parent, new Rect(0f, 0f, Width, Height), "button HUD", onClicked);
        NoticeCard card = button.Object.AddComponent<NoticeCard>();
        card.button = button;

        var signBox = new Rect(SignX, Height / 2f, SignHeight, SignHeight);
        card.sign = Kit.Icon(button.Face, signBox, Util.GetAtlas(eAtlasType.UIIcon), "quest");
        card.sign.Pivot = new Vector2(0.5f);

        var titleBox = new Rect(titleLeft, titleTop, titleRight - titleLeft, titleBottom - titleTop);
        card.titleLabel = Kit.Label(button.Face, titleBox, "", Theme.Value with { Color = Theme.Caption });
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
        float scale = hasReward ? 1f + RewardSignGrowth * pulse.Value : 1f;
        sign.Object.LocalScale = new Vector3(scale, scale, 1f);
        sign.Color = Color.White.WithOpacity(hasReward ? 1f : 1f - pulse.Value);
    }
}
