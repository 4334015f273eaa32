using System.Numerics;

namespace Vellicor.Game;

/// <summary>Lets the sign with the stage's number jump when it changes, and marks every tenth stage of the ladder with stars.</summary>
sealed class StageSign : Component
{
    const int Milestone = 10;
    const float PopTime = 0.35f, PopSize = 0.16f, PopSizeOfMilestone = 0.3f, StarSize = 30f;

    /// <summary>It comes every few minutes: no triumph.</summary>
    const float FanfareVolume = 0.4f;

    Panel panel = null!;    // bound by Build
    Vector2 middle;
    Sprite[] stars = [];
    string shown = "";
    float age = PopTime;
    bool isMilestone;

    /// <summary>The last tenth stage that was heard. A party that falls there comes back each minute, and needs no applause for it.</summary>
    int greeted;

    public static void Build(Label stage)
    {
        SceneObject sign = stage.Object.Parent!;
        StageSign pop = sign.AddComponent<StageSign>();
        pop.panel = sign.GetRequiredComponent<Panel>();
        pop.middle = new Vector2(sign.X, sign.Y) + pop.panel.Size / 2f;
        float y = (pop.panel.Height - StarSize) / 2f - 1f;
        pop.stars =
        [
            Kit.Picture(sign, new Rect(-StarSize / 2f, y, StarSize, StarSize), Kit.Atlas, "star"),
            Kit.Picture(sign, new Rect(pop.panel.Width - StarSize / 2f, y, StarSize, StarSize), Kit.Atlas, "star"),
        ];
    }

    protected override void OnLateFrame()
    {
        string text = UIManager.Instance.stage.Text;
        if (!ReferenceEquals(text, shown))
        {
            age = shown.Length > 0 && text != shown ? 0f : age;
            shown = text;
            GameManager game = GameManager.Instance;
            int stage = game.GetCurrentStage();
            isMilestone = game.GetCurrentGameType() == eGameType.Stage && !GameManager.IsInPrologue() && stage % Milestone == 0;
            if (isMilestone && age == 0f && stage != greeted)
            {
                greeted = stage;
                SoundManager.Instance.PlaySound("fanfare-short", relativeVolume: FanfareVolume);
            }
        }
        foreach (Sprite star in stars)
            star.Object.SetActive(isMilestone);
        if (age >= PopTime)
            return;
        age = Math.Min(age + FrameTime, PopTime);
        float swell = MathF.Sin(age / PopTime * MathF.PI) * (isMilestone ? PopSizeOfMilestone : PopSize);
        panel.Object.ScaleAroundCentre(middle, panel.Size, 1f + swell);
    }
}
