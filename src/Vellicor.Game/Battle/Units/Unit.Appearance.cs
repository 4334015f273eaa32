namespace Vellicor.Game;

/// <summary>Tells the figure of the unit in which colours it is drawn. The colours have no influence on the battle.</summary>
public abstract partial class Unit
{
    /// <summary>Battle seconds after a hit in which the figure has the full colour of the flash.</summary>
    const float damageEffectTime1 = 0.05f;

    /// <summary>
    /// Battle seconds in which the coloured flash after a hit fades to black. Before that, the flash has its full colour for <see cref="damageEffectTime1"/>.
    /// </summary>
    const float damageEffectTime2 = 0.03f;

    static readonly Color chillingColor = Util.ToColor(154, 184, 255);

    Color damageColor = new(1f, 0f, 0f);
    Color selectRingColor = Color.Clear;

    /// <summary>Battle seconds until the flash after a hit ends.</summary>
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
            return Color.White with { A = 1f - fadedRatio };

        const float fadeToBlackTime = damageEffectTime2;
        if (remainingFlashTime > fadeToBlackTime)
            return damageColor;
        if (remainingFlashTime > 0f)
        {
            float remainingBrightness = remainingFlashTime / fadeToBlackTime;
            return Color.Lerp(Color.Black, damageColor, remainingBrightness);
        }
        return IsExistEffect(eSkillEffectType.Chilling) ? chillingColor : Color.White;
    }

    /// <summary>The colour of the ring under the unit's feet. It is transparent if the unit has no ring.</summary>
    public Color GetSelectRingColor() => isShown && isRingShown ? selectRingColor : Color.Clear;

    /// <summary>Shows or hides the ring under the unit's feet.</summary>
    public void ShowSelected(bool show) => isRingShown = show;

    public void SetSelectRingColor(Color color) => selectRingColor = color;

    /// <summary>Whether the unit leaves a trail, because it charges at an enemy in a raid.</summary>
    public bool IsTrailShown() => isTrailShown;

    public void SetUserNickname(string nickname) => hpBar.SetUserNickName(nickname);

    /// <summary>Lets the figure flash in a colour.</summary>
    public void SetDamagedEffect(eColor color)
    {
        const float fullColorTime = damageEffectTime1;
        const float fadeToBlackTime = damageEffectTime2;
        remainingFlashTime = fullColorTime + fadeToBlackTime;
        damageColor = color switch
        {
            eColor.White => Color.White,
            eColor.Red => new Color(1f, 0f, 0f),
            eColor.Green => new Color(0f, 1f, 0f),
            _ => damageColor,
        };
    }
}
