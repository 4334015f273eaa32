namespace Vellicor.Game;

/// <summary>What a figure shows of the unit's state. Nothing of it enters the rules.</summary>
public abstract partial class Unit
{
    const float damageEffectTime1 = 0.05f, damageEffectTime2 = 0.03f;
    static readonly Color chillingColor = Util.ToColor(154, 184, 255);

    Color damageColor = new(1f, 0f, 0f), selectRingColor = Color.Clear;
    float damageEffectTime;
    bool isShown, isRingShown;

    /// <summary>How much of the unit has faded away in death.</summary>
    float fadedRatio;

    /// <summary>The colour of the figure: flashes when it is hit, blue while it is chilled, clear until it appears.</summary>
    public Color GetColor()
    {
        if (!isShown)
            return Color.Clear;
        if (fadedRatio > 0f)
            return Color.White with { A = 1f - fadedRatio };
        if (damageEffectTime > damageEffectTime2)
            return damageColor;
        if (damageEffectTime <= 0f)
            return IsExistEffect(eSkillEffectType.Chilling) ? chillingColor : Color.White;
        return Color.Lerp(Color.Black, damageColor, damageEffectTime / damageEffectTime2);
    }

    /// <summary>The ring under the unit's feet; clear when there is none.</summary>
    public Color GetSelectRingColor() => isShown && isRingShown ? selectRingColor : Color.Clear;

    public void ShowSelected(bool show) => isRingShown = show;
    public void SetSelectRingColor(Color color) => selectRingColor = color;

    /// <summary>A dash leaves a trail.</summary>
    public bool IsTrailShown() => isTrailShown;

    public void SetUserNickname(string nickname) => hpBar.SetUserNickName(nickname);

    public void SetDamagedEffect(eColor color)
    {
        damageColor = color switch
        {
            eColor.White => Color.White,
            eColor.Red => new Color(1f, 0f, 0f),
            eColor.Green => new Color(0f, 1f, 0f),
            _ => damageColor,
        };
        damageEffectTime = damageEffectTime1 + damageEffectTime2;
    }
}
