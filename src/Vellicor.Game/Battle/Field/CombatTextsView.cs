using System.Numerics;
using static Vellicor.Game.eCombatTextType;

namespace Vellicor.Game;

/// <summary>
/// Draws the numbers over units. A unit has up to three of them at once, side by side. Equal numbers that appear together are drawn as one with a count. Where
/// numbers of neighbours are in the way, a new one is drawn higher or lower.
/// </summary>
sealed class CombatTextsView : Graphic
{
    /// <summary>How high a number rises before it disappears, in canvas units.</summary>
    const float RiseHeight = 34f;

    const float CriticalScale = 1.3f;

    /// <summary>The distance between a unit's head and the numbers above it, in canvas units.</summary>
    const float HeadDistance = 20f;

    /// <summary>The lower edge of the bar with the player's assets, in canvas units. Numbers disappear before they reach this bar.</summary>
    const float MinY = 74f;

    /// <summary>The distance from the bar with the player's assets, in canvas units, in which numbers fade out.</summary>
    const float FadeHeight = 30f;

    /// <summary>If more numbers than this are shown, new ones are smaller.</summary>
    const int MaxLargeNumbers = 7;
    const float SmallScale = 0.8f;

    /// <summary>The slots over a unit's head, as offsets in canvas units.</summary>
    static readonly Vector2[] slotOffsets = [new(0f, 0f), new(-42f, -20f), new(42f, -24f)];
    const int NoSlot = -1;

    /// <summary>The ratio by which the numbers of a unit move apart while they rise.</summary>
    const float Drift = 0.4f;

    /// <summary>How far a number can be moved so that it doesn't cover the numbers of other units. The smallest distances come first.</summary>
    static readonly float[] verticalShifts = [0f, -LineHeight, LineHeight, -2f * LineHeight, 2f * LineHeight, -3f * LineHeight, 3f * LineHeight];
    const float LineHeight = 24f;

    /// <summary>Numbers aren't moved up beyond this height, because the card of the present mission is there.</summary>
    const float MinShiftedY = 200f;

    static readonly Easing pop = Easings.CreateThrough((0f, 0.4f), (0.35f, 1.25f), (1f, 1f));
    static readonly Easing criticalPop = Easings.CreateThrough((0f, 0.3f), (0.25f, 1.3f), (0.5f, 1f), (1f, 1f));

    /// <summary>The drawn numbers. Texts are used again, and their labels with them.</summary>
    readonly Dictionary<CombatText, Entry> entries = [];

    public Camera Camera { get; set; } = null!;

    /// <summary>The label of a text, and its position.</summary>
    sealed class Entry(CombatText text, Label label)
    {
        public CombatText Text => text;
        public Label Label => label;

        /// <summary>Tells whether the label still belongs to the present use of the text.</summary>
        public int TimesShown;

        /// <summary>The index of the slot over the unit's head, or NoSlot if the number isn't drawn.</summary>
        public int Slot = NoSlot;

        /// <summary>How many equal numbers this one stands for.</summary>
        public int Count;

        /// <summary>The position of the unit's head in canvas units.</summary>
        public Vector2 HeadPosition;

        public float Scale;

        /// <summary>How far the number is moved down so that it doesn't cover others.</summary>
        public float VerticalShift;

        public bool IsActive;

        public bool IsDrawn => IsActive && Slot != NoSlot;

        /// <summary>The position from which the number rises.</summary>
        public Vector2 StartPosition => HeadPosition + slotOffsets[Slot] + new Vector2(0f, VerticalShift - HeadDistance);
    }

    protected override void Draw(in DrawContext context)
    {
        bool isSmall = GameOption.GetOptionValue(eOptionType.CombatTextSize) == 1;
        List<CombatText> texts = CombatTextManager.Instance.list;
        foreach (Entry entry in entries.Values)
            entry.IsActive = false;
        // The older numbers have to be known before new ones look for free slots.
        foreach (CombatText text in texts)
            if (entries.TryGetValue(text, out Entry? entry) && entry.TimesShown == text.TimesShown)
                entry.IsActive = true;
        foreach (CombatText text in texts)
            Show(text, isSmall);
        foreach (Entry entry in entries.Values)
            entry.Label.Object.SetActive(entry.IsDrawn);
    }

    void Show(CombatText text, bool isSmall)
    {
        if (!entries.TryGetValue(text, out Entry? entry))
        {
            entry = new Entry(text, Kit.Label(Object, default, "", Theme.Amount, TextAlign.Centre, TextFit.Overflow));
            entries[text] = entry;
        }
        bool isNew = entry.TimesShown != text.TimesShown;
        if (isNew)
        {
            entry.TimesShown = text.TimesShown;
            entry.Slot = NoSlot;
            entry.Count = 1;
            if (!TryCountWithEqualNumber(text))
                StartNumber(entry, isSmall);
            entry.IsActive = true;
        }
        if (entry.Slot != NoSlot)
            UpdateLabel(entry);
    }

    /// <summary>Chooses the style and the position of a new number.</summary>
    void StartNumber(Entry entry, bool isSmall)
    {
        CombatText text = entry.Text;
        entry.Slot = GetFreeSlot(text);
        entry.Scale = CombatTextManager.Instance.list.Count > MaxLargeNumbers ? SmallScale : 1f;
        entry.Label.Style = CombatTextStyles.Get(text.combatTextType, text.damageType, isSmall);
        entry.Label.Text = text.GetText();
        entry.HeadPosition = GetHeadPosition(text);
        entry.VerticalShift = 0f;
        foreach (float shift in verticalShifts)
        {
            if (!HasRoom(entry, shift))
                continue;
            entry.VerticalShift = shift;
            break;
        }
    }

    /// <summary>Whether a number covers no other one if it is moved by a distance.</summary>
    bool HasRoom(Entry entry, float verticalShift)
    {
        Vector2 position = entry.StartPosition + new Vector2(0f, verticalShift);
        if (verticalShift < 0f && position.Y < MinShiftedY)
            return false;
        foreach (Entry other in entries.Values)
        {
            if (other == entry || !other.IsDrawn || other.Text.CurrentPhase == CombatText.Phase.Rise)
                continue;
            Vector2 distance = Vector2.Abs(other.StartPosition - position);
            float minDistanceX = (other.Label.TextSize.X * other.Scale + entry.Label.TextSize.X * entry.Scale) / 2f;
            if (distance.Y < LineHeight && distance.X < minDistanceX)
                return false;
        }
        return true;
    }

    /// <summary>Increases the count of an equal number that has just appeared over the same unit. Returns false if there is none.</summary>
    bool TryCountWithEqualNumber(CombatText text)
    {
        foreach (Entry other in entries.Values)
        {
            if (!other.IsDrawn || other.Text.CurrentPhase != CombatText.Phase.Pop || !AreEqual(other.Text, text))
                continue;
            other.Count++;
            other.Label.Text = $"{other.Text.GetText()} ×{other.Count}";
            return true;
        }
        return false;
    }

    static bool AreEqual(CombatText a, CombatText b) =>
        a.targetHashCode == b.targetHashCode && a.amount == b.amount && a.combatTextType == b.combatTextType && a.damageType == b.damageType;

    /// <summary>The first free slot over the unit's head. If there is none, the oldest number disappears and leaves its slot.</summary>
    int GetFreeSlot(CombatText text)
    {
        Span<bool> isTaken = stackalloc bool[slotOffsets.Length];
        Entry? oldest = null;
        foreach (Entry other in entries.Values)
        {
            if (!other.IsDrawn || other.Text.targetHashCode != text.targetHashCode)
                continue;
            isTaken[other.Slot] = true;
            if (oldest is null || IsOlder(other.Text, oldest.Text))
                oldest = other;
        }

        int freeSlot = isTaken.IndexOf(false);
        if (freeSlot < 0)
        {
            freeSlot = oldest!.Slot;
            oldest.Slot = NoSlot;
        }
        return freeSlot;
    }

    static bool IsOlder(CombatText a, CombatText b) =>
        a.CurrentPhase != b.CurrentPhase ? a.CurrentPhase > b.CurrentPhase : a.Progress > b.Progress;

    /// <summary>How far a number has risen, from 0 to 2. Critical hits don't rise.</summary>
    static float GetRise(CombatText text)
    {
        bool isRising = text.CurrentPhase == CombatText.Phase.Rise && text.combatTextType != CriticalDamage;
        return isRising ? 2f * text.Progress * text.Progress : 0f;
    }

    /// <summary>The scale of a number in the present phase of its animation. New numbers pop up, and rising ones shrink.</summary>
    static float GetAnimatedScale(CombatText text, float rise)
    {
        const float riseShrinkage = 0.3f;

        bool isPopping = text.CurrentPhase == CombatText.Phase.Pop;
        if (text.combatTextType == CriticalDamage)
            return CriticalScale * (isPopping ? criticalPop(text.Progress) : 1f);
        return isPopping ? pop(text.Progress) : 1f - riseShrinkage * rise;
    }

    /// <summary>Moves the label, and changes its size and opacity with the phases of the animation.</summary>
    void UpdateLabel(Entry entry)
    {
        CombatText text = entry.Text;
        float rise = GetRise(text);
        float scale = GetAnimatedScale(text, rise) * entry.Scale;

        // The numbers of a dead unit stay where its head was.
        Unit? target = text.GetTarget();
        if (target is not null && target.IsAlive())
            entry.HeadPosition = GetHeadPosition(text);

        float x = entry.HeadPosition.X + slotOffsets[entry.Slot].X * (1f + Drift * rise);
        float y = entry.StartPosition.Y - RiseHeight * rise;
        float opacity = Math.Min(2f - rise, (y - MinY) / FadeHeight);
        entry.Label.Color = Color.White.WithOpacity(Math.Clamp(opacity, 0f, 1f));
        entry.Label.Object.DrawOrder = text.depth;
        entry.Label.Object.LocalScale = new Vector3(scale, scale, 1f);
        entry.Label.Object.LocalPosition = new Vector3(x, Math.Max(y, MinY), 0f);
    }

    /// <summary>The position of the unit's head in canvas units.</summary>
    Vector2 GetHeadPosition(CombatText text)
    {
        Unit? target = text.GetTarget();
        if (target is null || !target.Exists())
            return Camera.ToCanvas(FieldPerspective.Project(text.GetTargetPos()));
        Vector2 position = Camera.ToCanvas(FieldPerspective.Project(target.GetDrawnPosition()));
        float headHeight = target.poi.go.GetRequiredComponent<UnitView>().HeadHeight * Camera.PictureScale * Camera.Zoom;
        return position with { Y = Math.Max(position.Y - headHeight, HPBarsView.MinY + HeadDistance) };
    }
}
