using System.Numerics;
using static Vellicor.Game.eCombatTextType;

namespace Vellicor.Game;

/// <summary>
/// Draws the numbers over the units. They fan out over a head: the first in the middle, the next beside it. A unit shows three at most, and
/// equal ones that come together as one. Where neighbours' numbers stand already, new ones go a line higher or lower.
/// </summary>
sealed class CombatTextsView : Graphic
{
    const float RiseHeight = 34f, CriticalScale = 1.3f, HeadRoom = 20f, Top = 74f;
    const int NoPlace = -1;

    /// <summary>When so many are seen at once, the next ones are smaller.</summary>
    const int Crowd = 7;
    const float SizeInCrowd = 0.8f;

    /// <summary>Beside the unit's middle and above its head, and how far the numbers drift apart while they rise.</summary>
    static readonly Vector2[] fan = [new(0f, 0f), new(-42f, -20f), new(42f, -24f)];
    const float Drift = 0.4f;

    /// <summary>How far from its place a number may go to be read beside those of other units; the nearest first.</summary>
    static readonly float[] lifts = [0f, -LineHeight, LineHeight, -2f * LineHeight, 2f * LineHeight, -3f * LineHeight, 3f * LineHeight];
    const float LineHeight = 24f;

    /// <summary>Higher up stands the mission's card.</summary>
    const float HighestLifted = 200f;

    static readonly Easing
        pop = Easings.CreateThrough((0f, 0.4f), (0.35f, 1.25f), (1f, 1f)),
        swell = Easings.CreateThrough((0f, 0.3f), (0.25f, 1.3f), (0.5f, 1f), (1f, 1f));

    /// <summary>Numbers are used again, and so are their labels.</summary>
    readonly Dictionary<CombatText, Entry> entries = [];

    public Camera Camera { get; set; } = null!;

    sealed class Entry(CombatText text, Label label)
    {
        public CombatText Text => text;
        public Label Label => label;
        public int TimesShown, Place = NoPlace, Count;
        public Vector2 Head;
        public float Size, Lift;
        public bool IsLive;

        /// <summary>Where it begins to rise.</summary>
        public Vector2 Spot => Head + fan[Place] + new Vector2(0f, Lift - HeadRoom);
    }

    protected override void Draw(in DrawContext context)
    {
        bool isSmall = GameOption.GetOptionValue(eOptionType.CombatTextSize) == 1;
        foreach (Entry entry in entries.Values)
            entry.IsLive = false;
        List<CombatText> list = CombatTextManager.Instance.list;
        foreach (CombatText text in list)
            if (entries.TryGetValue(text, out Entry? entry) && entry.TimesShown == text.TimesShown)
                entry.IsLive = true;
        foreach (CombatText text in list)
            Show(text, isSmall);
        foreach (Entry entry in entries.Values)
            entry.Label.Object.SetActive(entry.IsLive && entry.Place != NoPlace);
    }

    void Show(CombatText text, bool isSmall)
    {
        if (!entries.TryGetValue(text, out Entry? entry))
            entries[text] = entry = new Entry(text, Kit.Label(Object, default, "", Theme.Amount, TextAlign.Centre, TextFit.Overflow));
        if (entry.TimesShown != text.TimesShown)
        {
            (entry.TimesShown, entry.Place, entry.Count) = (text.TimesShown, NoPlace, 1);
            if (!Join(text))
                Begin(entry, isSmall);
            entry.IsLive = true;
        }
        if (entry.Place != NoPlace)
            Place(entry);
    }

    void Begin(Entry entry, bool isSmall)
    {
        entry.Place = TakePlace(entry.Text);
        entry.Size = CombatTextManager.Instance.list.Count > Crowd ? SizeInCrowd : 1f;
        entry.Label.Style = CombatTextStyles.Get(entry.Text.combatTextType, entry.Text.damageType, isSmall);
        entry.Label.Text = entry.Text.GetText();
        (entry.Head, entry.Lift) = (HeadOf(entry.Text), 0f);
        foreach (float lift in lifts)
            if (IsFree(entry, lift))
            {
                entry.Lift = lift;
                break;
            }
    }

    bool IsFree(Entry entry, float lift)
    {
        Vector2 spot = entry.Spot + new Vector2(0f, lift);
        if (lift < 0f && spot.Y < HighestLifted)
            return false;
        foreach (Entry other in entries.Values)
        {
            if (other == entry || !other.IsLive || other.Place == NoPlace || other.Text.CurrentPhase == CombatText.Phase.Rise)
                continue;
            Vector2 distance = Vector2.Abs(other.Spot - spot);
            if (distance.Y < LineHeight && distance.X < (other.Label.TextSize.X * other.Size + entry.Label.TextSize.X * entry.Size) / 2f)
                return false;
        }
        return true;
    }

    /// <summary>The same number on the same unit at nearly the same time is counted in place of shown again.</summary>
    bool Join(CombatText text)
    {
        foreach (Entry other in entries.Values)
        {
            CombatText shown = other.Text;
            if (!other.IsLive || other.Place == NoPlace || shown.CurrentPhase != CombatText.Phase.Pop || shown.targetHashCode != text.targetHashCode
                || shown.amount != text.amount || shown.combatTextType != text.combatTextType || shown.damageType != text.damageType)
                continue;
            other.Label.Text = $"{shown.GetText()} ×{++other.Count}";
            return true;
        }
        return false;
    }

    /// <summary>The lowest free place over the unit's head; when there is none, the oldest number makes room.</summary>
    int TakePlace(CombatText text)
    {
        Span<bool> taken = stackalloc bool[fan.Length];
        Entry? oldest = null;
        foreach (Entry other in entries.Values)
        {
            if (!other.IsLive || other.Place == NoPlace || other.Text.targetHashCode != text.targetHashCode)
                continue;
            taken[other.Place] = true;
            if (oldest is null || IsOlder(other.Text, oldest.Text))
                oldest = other;
        }
        int free = taken.IndexOf(false);
        if (free >= 0)
            return free;
        free = oldest!.Place;
        oldest.Place = NoPlace;
        return free;
    }

    static bool IsOlder(CombatText a, CombatText b) => a.CurrentPhase != b.CurrentPhase ? a.CurrentPhase > b.CurrentPhase : a.Progress > b.Progress;

    void Place(Entry entry)
    {
        CombatText text = entry.Text;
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
        scale *= entry.Size;
        // Over a unit that has fallen, numbers stay where its head was.
        if (text.GetTarget() is { } target && target.IsAlive())
            entry.Head = HeadOf(text);
        float y = entry.Spot.Y - RiseHeight * rise;
        // They fade before they reach the asset bar.
        entry.Label.Color = Color.White.WithOpacity(Math.Clamp(Math.Min(2f - rise, (y - Top) / 30f), 0f, 1f));
        entry.Label.Object.DrawOrder = text.depth;
        entry.Label.Object.LocalScale = new Vector3(scale, scale, 1f);
        entry.Label.Object.LocalPosition = new Vector3(entry.Head.X + fan[entry.Place].X * (1f + Drift * rise), Math.Max(y, Top), 0f);
    }

    Vector2 HeadOf(CombatText text)
    {
        if (text.GetTarget() is not { } target || !target.Exists())
            return Camera.ToCanvas(FieldPerspective.Project(text.GetTargetPos()));
        Vector2 place = Camera.ToCanvas(FieldPerspective.Project(target.GetDrawnPosition()));
        return place with { Y = Math.Max(place.Y - target.poi.go.GetRequiredComponent<UnitView>().HeadHeight * Camera.PictureScale * Camera.Zoom, HPBarsView.MinY + HeadRoom) };
    }
}
