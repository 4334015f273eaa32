using System.Numerics;
using static Vellicor.Game.eCombatTextType;

namespace Vellicor.Game;

/// <summary>Draws the numbers over the units.</summary>
sealed class CombatTextsView : Graphic
{
    const float RiseHeight = 45f, CriticalScale = 1.3f, HeadRoom = 12f, Top = 64f;

    /// <summary>The lines of a unit keep clear of one another.</summary>
    const float LineSpread = 1.6f;

    /// <summary>Higher up begins the next row of units: what has been pushed so far fades.</summary>
    const float LinesHeight = 56f, FadeHeight = 16f;

    static readonly Curve
        pop = Curves.Through((0f, 0.4f), (0.35f, 1.25f), (1f, 1f)),
        swell = Curves.Through((0f, 0.3f), (0.25f, 1.3f), (0.5f, 1f), (1f, 1f));

    /// <summary>Numbers are used again, and so are their labels.</summary>
    readonly Dictionary<CombatText, Entry> entries = [];

    public Camera Camera { get; set; } = null!;

    sealed class Entry(Label label)
    {
        public Label Label => label;
        public (eCombatTextType, eDamageType, long, bool) Written;
        public bool IsLive;
    }

    protected override void Draw(in Brush brush)
    {
        bool isSmall = GameOption.GetOptionValue(eOptionType.CombatTextSize) == 1;
        foreach (CombatText text in CombatTextManager.Instance.list)
            Show(text, isSmall);
        foreach (Entry entry in entries.Values)
        {
            entry.Label.Object.SetActive(entry.IsLive);
            entry.IsLive = false;
        }
    }

    void Show(CombatText text, bool isSmall)
    {
        if (!entries.TryGetValue(text, out Entry? entry))
            entries[text] = entry = new Entry(Kit.Raw(Object, default, "", Look.Amount, TextAlign.Centre, TextFit.Free));
        entry.IsLive = true;
        Label label = entry.Label;
        var written = (text.combatTextType, text.damageType, text.amount, isSmall);
        if (entry.Written != written)
        {
            entry.Written = written;
            label.Style = CombatTextStyles.Of(text.combatTextType, text.damageType, isSmall);
            label.Text = text.GetText();
        }
        Place(text, label);
    }

    void Place(CombatText text, Label label)
    {
        float progress = text.Progress, scale = 1f, rise = 0f;
        if (text.combatTextType == CriticalDamage)
            scale = CriticalScale * (text.CurrentPhase == CombatText.Phase.Pop ? swell(progress) : 1f);
        else if (text.CurrentPhase == CombatText.Phase.Pop)
            scale = pop(progress);
        else if (text.CurrentPhase == CombatText.Phase.Rise)
        {
            rise = 2f * progress * progress;
            scale = 1f - 0.3f * rise;
        }
        Vector2 head = Camera.ToCanvas(text.GetTargetPos());
        float pushed = text.offsetY * LineSpread, y = head.Y - HeadRoom - pushed - RiseHeight * rise;
        // They fade before they reach the asset bar.
        float room = Math.Min((y - Top) / 40f, (LinesHeight - pushed) / FadeHeight);
        label.Color = Color.White.Fade(Math.Clamp(Math.Min(2f - rise, room), 0f, 1f));
        label.Object.Order = text.depth;
        label.Object.LocalScale = new Vector3(scale, scale, 1f);
        label.Object.LocalPosition = new Vector3(head.X, Math.Max(y, Top), 0f);
    }
}
