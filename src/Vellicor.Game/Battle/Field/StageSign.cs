using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// Lets the sign with the stage's number grow for a moment when the number changes. At every tenth stage, the sign also has a star on each side.
/// </summary>
sealed class StageSign : Component
{
    /// <summary>The sign with the stage's number has stars at every stage whose number is a multiple of this.</summary>
    const int StagesPerMilestone = 10;

    /// <summary>Seconds in which the sign grows and shrinks again.</summary>
    const float PopTime = 0.35f;

    /// <summary>The sign grows by this ratio for a moment when a new stage begins.</summary>
    const float UsualGrowth = 0.16f;

    /// <summary>The sign with the stage's number grows by this ratio for a moment when the number becomes a multiple of ten.</summary>
    const float GrowthAtMilestone = 0.3f;

    const float StarSize = 30f;

    /// <summary>The volume of the fanfare at every tenth stage, 0 to 1. It is low, because the player hears the fanfare every few minutes.</summary>
    const float FanfareVolume = 0.4f;

    Panel panel = null!;    // assigned by Build
    Label label = null!;
    Vector2 centre;
    Sprite[] stars = [];

    /// <summary>The text that the sign showed in the last frame.</summary>
    string shownText = "";

    /// <summary>Seconds since the sign started to grow.</summary>
    float elapsed = PopTime;

    bool isMilestone;

    /// <summary>The last stage with a fanfare. A party that is defeated there comes back every minute, and the fanfare isn't repeated then.</summary>
    int lastFanfareStage;

    /// <param name="stage">The label with the stage's number.</param>
    public static void Build(Label stage)
    {
        SceneObject signObject = stage.Object.Parent!;
        StageSign sign = signObject.AddComponent<StageSign>();
        sign.panel = signObject.GetRequiredComponent<Panel>();
        sign.label = stage;
        sign.centre = new Vector2(signObject.X, signObject.Y) + sign.panel.Size / 2f;
        float y = (sign.panel.Height - StarSize) / 2f - 1f;
        sign.stars =
        [
            Kit.Picture(signObject, new Rect(-StarSize / 2f, y, StarSize, StarSize), Kit.Atlas, "star"),
            Kit.Picture(signObject, new Rect(sign.panel.Width - StarSize / 2f, y, StarSize, StarSize), Kit.Atlas, "star"),
        ];
    }

    protected override void OnLateFrame()
    {
        string text = label.Text;
        bool hasBeenWrittenAgain = !ReferenceEquals(text, shownText);
        if (hasBeenWrittenAgain)
            OnTextWritten(text);
        foreach (Sprite star in stars)
            star.Object.SetActive(isMilestone);

        if (elapsed >= PopTime)
            return;
        elapsed = Math.Min(elapsed + FrameTime, PopTime);
        float maxGrowth = isMilestone ? GrowthAtMilestone : UsualGrowth;
        float growth = MathF.Sin(elapsed / PopTime * MathF.PI) * maxGrowth;
        panel.Object.ScaleAroundCentre(centre, panel.Size, 1f + growth);
    }

    /// <summary>
    /// Called when the sign has been written again. This happens at the start of each battle, often with the same text as before, but with a new string object.
    /// </summary>
    void OnTextWritten(string text)
    {
        bool isFirstText = shownText.Length == 0;
        bool hasTextChanged = !isFirstText && text != shownText;
        if (hasTextChanged)
            StartGrowing();
        shownText = text;

        GameManager game = GameManager.Instance;
        int stage = game.GetCurrentStage();
        isMilestone = game.GetCurrentGameType() == eGameType.Stage && !GameManager.IsInPrologue() && stage % StagesPerMilestone == 0;
        if (isMilestone && hasTextChanged && stage != lastFanfareStage)
        {
            lastFanfareStage = stage;
            SoundManager.Instance.PlaySound("fanfare-short", relativeVolume: FanfareVolume);
        }
    }

    void StartGrowing() => elapsed = 0f;
}
