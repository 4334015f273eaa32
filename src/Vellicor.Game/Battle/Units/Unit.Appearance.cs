namespace Vellicor.Game;

/// <summary>
/// This part of the class chooses the colours of the unit's figure and of the ring under its feet. The colours have no influence on the battle.
/// </summary>
public abstract partial class Unit
{
    /// <summary>Seconds of battle time after a hit in which the figure has the full colour of its flash.</summary>
    const float FullFlashTime = 0.05f;

    /// <summary>Seconds of battle time in which the flash fades to black, after <see cref="FullFlashTime"/>.</summary>
    const float FlashFadeTime = 0.03f;

    /// <summary>Leaves the figure as it is, because its colours are multiplied by this one.</summary>
    static readonly Color noTint = Color.White;

    static readonly Color chillingColor = Util.ToColor(154, 184, 255);

    Color flashColor = new(1f, 0f, 0f);
    Color ringColor = Color.Clear;

    /// <summary>Seconds of battle time until the flash after a hit ends.</summary>
    float remainingFlashTime;

    bool isShown;
    bool isRingShown;

    /// <summary>How far a dead unit has faded away, from 0 to 1.</summary>
    float fadedRatio;

    /// <summary>The colour by which the figure is multiplied. It is transparent until the unit has appeared.</summary>
    public Color GetColor()
    {
        if (!isShown)
            return Color.Clear;
        if (fadedRatio > 0f)
            return noTint with { A = 1f - fadedRatio };

        if (remainingFlashTime > FlashFadeTime)
            return flashColor;
        if (remainingFlashTime > 0f)
        {
            float remainingBrightness = remainingFlashTime / FlashFadeTime;
            return Color.Lerp(Color.Black, flashColor, remainingBrightness);
        }
        return HasEffect(eSkillEffectType.Chilling) ? chillingColor : noTint;
    }

    /// <summary>The colour of the ring under the unit's feet. It is transparent if the unit has no ring.</summary>
    public Color GetRingColor() => isShown && isRingShown ? ringColor : Color.Clear;

    public void ShowRing(bool show) => isRingShown = show;

    public void SetRingColor(Color color) => ringColor = color;

    /// <summary>Whether the unit leaves a trail, because it charges at an enemy in a raid.</summary>
    public bool IsTrailShown() => isTrailShown;

    public void SetUserNickname(string nickname) => hpBar.SetUserNickname(nickname);

    public void Flash(eColor color)
    {
        remainingFlashTime = FullFlashTime + FlashFadeTime;
        flashColor = color switch
        {
            eColor.White => Color.White,
            eColor.Red => new Color(1f, 0f, 0f),
            eColor.Green => new Color(0f, 1f, 0f),
            _ => flashColor,
        };
    }
}
