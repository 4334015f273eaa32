using System.Numerics;
using static Vellicor.Game.eCombatTextType;

namespace Vellicor.Game;

/// <summary>
/// Draws the numbers over units that say how much damage a hit has done, or how much health a heal has restored. A unit has up to three numbers at once, side
/// by side. Equal numbers that appear together are drawn as one number with a count. If a new number would cover those of other units, it is drawn higher or
/// lower.
/// </summary>
sealed class CombatTextsView : Graphic
{
    /// <summary>How high a number rises before it starts to fade, in canvas units.</summary>
    const float RiseHeight = 34f;

    /// <summary>How high a number has risen when it disappears, as a multiple of <see cref="RiseHeight"/>.</summary>
    const float MaxRise = 2f;

    const float CriticalScale = 1.3f;

    /// <summary>The distance between a unit's head and the numbers above it, in canvas units.</summary>
    const float HeadDistance = 20f;

    /// <summary>The lower edge of the bar with the player's assets, in canvas units. Numbers disappear before they reach this bar.</summary>
    const float MinY = 74f;

    /// <summary>Numbers fade out while they are nearer than this to the bar with the player's assets, in canvas units.</summary>
    const float FadeHeight = 30f;

    /// <summary>If more numbers than this are shown, new ones are smaller.</summary>
    const int MaxLargeNumbers = 7;
    const float ScaleInCrowd = 0.8f;

    /// <summary>The offsets of the up to three numbers over a unit's head, in canvas units.</summary>
    static readonly Vector2[] slotOffsets = [new(0f, 0f), new(-42f, -20f), new(42f, -24f)];
    const int NotDrawn = -1;

    /// <summary>
    /// The damage numbers over a unit move apart while they rise. When they have risen by <see cref="RiseHeight"/>, their distance has grown by this ratio.
    /// </summary>
    const float Drift = 0.4f;

    /// <summary>
    /// A new number that would cover another one is moved down by the first of these distances at which it doesn't. Negative distances lead up.
    /// </summary>
    static readonly float[] verticalShifts = [0f, -LineHeight, LineHeight, -2f * LineHeight, 2f * LineHeight, -3f * LineHeight, 3f * LineHeight];
    const float LineHeight = 24f;

    /// <summary>The highest position to which numbers are moved up, in canvas units. The card of the present mission is above it.</summary>
    const float MinShiftedY = 200f;

    static readonly Easing pop = Easings.CreateThrough((0f, 0.4f), (0.35f, 1.25f), (1f, 1f));
    static readonly Easing criticalPop = Easings.CreateThrough((0f, 0.3f), (0.25f, 1.3f), (0.5f, 1f), (1f, 1f));

    /// <summary>The number on the screen for each text object. The objects aren't removed, but used again for later hits and heals.</summary>
    readonly Dictionary<CombatText, ShownNumber> shownNumbers = [];

    public Camera Camera { get; set; } = null!;

    /// <summary>A number on the screen: the label of a text, and its position.</summary>
    sealed class ShownNumber(CombatText text, Label label)
    {
        public CombatText Text { get; } = text;
        public Label Label { get; } = label;

        /// <summary>The <see cref="CombatText.Version"/> that the text object had when the label was written.</summary>
        public int ShownVersion;

        /// <summary>Whether the text object has got a new text since the label was written.</summary>
        public bool IsOutdated => ShownVersion != Text.Version;

        /// <summary>The index of the number's offset in <see cref="slotOffsets"/>, or <see cref="NotDrawn"/> if the number isn't drawn.</summary>
        public int Slot = NotDrawn;

        /// <summary>How many equal numbers are drawn as this one number.</summary>
        public int Count;

        /// <summary>The position of the unit's head in canvas units.</summary>
        public Vector2 HeadPosition;

        public float Scale;

        /// <summary>How far the number is moved down so that it doesn't cover others.</summary>
        public float VerticalShift;

        /// <summary>Whether the text is still over its unit. Texts disappear after about a second.</summary>
        public bool HasText;

        public bool IsDrawn => HasText && Slot != NotDrawn;

        /// <summary>The position from which the number would rise if no other number were in its way.</summary>
        public Vector2 PositionOverHead => HeadPosition + slotOffsets[Slot] - new Vector2(0f, HeadDistance);

        /// <summary>The position from which the number rises, after it has been moved out of the way of other numbers.</summary>
        public Vector2 ShiftedPositionOverHead => PositionOverHead + new Vector2(0f, VerticalShift);
    }

    protected override void Draw(in DrawContext context)
    {
        const int smallNumbers = 1;
        bool hasSmallFont = GameOption.GetOptionValue(eOptionType.CombatTextSize) == smallNumbers;
        List<CombatText> texts = CombatTextManager.Instance.texts;
        // This comes first, because new numbers can take the places of those that have disappeared.
        UpdateWhichNumbersHaveText(texts);
        foreach (CombatText text in texts)
            Show(text, hasSmallFont);
        foreach (ShownNumber number in shownNumbers.Values)
            number.Label.Object.SetActive(number.IsDrawn);
    }

    void UpdateWhichNumbersHaveText(List<CombatText> texts)
    {
        foreach (ShownNumber number in shownNumbers.Values)
            number.HasText = false;
        foreach (CombatText text in texts)
            if (shownNumbers.TryGetValue(text, out ShownNumber? number) && !number.IsOutdated)
                number.HasText = true;
    }

    void Show(CombatText text, bool hasSmallFont)
    {
        if (!shownNumbers.TryGetValue(text, out ShownNumber? number))
        {
            number = new ShownNumber(text, Kit.Label(Object, default, "", Theme.Amount, TextAlign.Centre, TextFit.Overflow));
            shownNumbers[text] = number;
        }
        if (number.IsOutdated)
            ShowNewText(number, hasSmallFont);
        if (number.Slot != NotDrawn)
            UpdateLabel(number);
    }

    void ShowNewText(ShownNumber number, bool hasSmallFont)
    {
        number.ShownVersion = number.Text.Version;
        number.Slot = NotDrawn;
        number.Count = 1;
        number.HasText = true;
        ShownNumber? equalNumber = FindEqualNumber(number.Text);
        if (equalNumber is null)
            PrepareNewNumber(number, hasSmallFont);
        else
            IncreaseCount(equalNumber);
    }

    /// <summary>Chooses the style and the position of a new number.</summary>
    void PrepareNewNumber(ShownNumber number, bool hasSmallFont)
    {
        CombatText text = number.Text;
        number.Slot = FindOrClearSlot(text);
        bool isCrowded = CombatTextManager.Instance.texts.Count > MaxLargeNumbers;
        number.Scale = isCrowded ? ScaleInCrowd : 1f;
        number.Label.Style = CombatTextStyles.Get(text.combatTextType, text.damageType, hasSmallFont);
        number.Label.Text = text.GetText();
        number.HeadPosition = GetHeadPosition(text);

        number.VerticalShift = FindFreeVerticalShift(number);
    }

    /// <summary>
    /// The smallest distance by which a number must be moved so that it covers no other one. If there is no room anywhere, the number isn't moved.
    /// </summary>
    float FindFreeVerticalShift(ShownNumber number)
    {
        foreach (float shift in verticalShifts)
            if (HasRoom(number, shift))
                return shift;
        return 0f;
    }

    /// <summary>Whether a number would cover no other number if it were moved down by this distance.</summary>
    bool HasRoom(ShownNumber number, float verticalShift)
    {
        Vector2 position = number.PositionOverHead + new Vector2(0f, verticalShift);
        bool isMovedUp = verticalShift < 0f;
        bool wouldCoverMissionCard = isMovedUp && position.Y < MinShiftedY;
        if (wouldCoverMissionCard)
            return false;
        foreach (ShownNumber other in shownNumbers.Values)
        {
            bool isLeaving = other.Text.CurrentPhase == CombatText.Phase.Rise;
            if (other == number || !other.IsDrawn || isLeaving)
                continue;
            Vector2 distance = Vector2.Abs(other.ShiftedPositionOverHead - position);
            float minDistanceX = (other.Label.TextSize.X * other.Scale + number.Label.TextSize.X * number.Scale) / 2f;
            if (distance.Y < LineHeight && distance.X < minDistanceX)
                return false;
        }
        return true;
    }

    /// <summary>Finds an equal number that has just appeared over the same unit, or returns null if there is none.</summary>
    ShownNumber? FindEqualNumber(CombatText text)
    {
        foreach (ShownNumber other in shownNumbers.Values)
        {
            bool hasJustAppeared = other.IsDrawn && other.Text.CurrentPhase == CombatText.Phase.Pop;
            if (hasJustAppeared && AreEqual(other.Text, text))
                return other;
        }
        return null;
    }

    static void IncreaseCount(ShownNumber number)
    {
        number.Count++;
        number.Label.Text = $"{number.Text.GetText()} ×{number.Count}";
    }

    static bool AreEqual(CombatText a, CombatText b) =>
        a.targetNumber == b.targetNumber && a.amount == b.amount && a.combatTextType == b.combatTextType && a.damageType == b.damageType;

    /// <summary>Returns the first free slot over the unit's head. If there is none, the oldest number disappears and its slot is returned.</summary>
    int FindOrClearSlot(CombatText text)
    {
        Span<bool> isTaken = stackalloc bool[slotOffsets.Length];
        ShownNumber? oldest = null;
        foreach (ShownNumber other in shownNumbers.Values)
        {
            if (!other.IsDrawn || other.Text.targetNumber != text.targetNumber)
                continue;
            isTaken[other.Slot] = true;
            if (oldest is null || IsOlder(other.Text, oldest.Text))
                oldest = other;
        }

        int freeSlot = isTaken.IndexOf(false);
        if (freeSlot >= 0)
            return freeSlot;
        int clearedSlot = oldest!.Slot;
        oldest.Slot = NotDrawn;
        return clearedSlot;
    }

    static bool IsOlder(CombatText a, CombatText b) =>
        a.CurrentPhase != b.CurrentPhase ? a.CurrentPhase > b.CurrentPhase : a.Progress > b.Progress;

    /// <summary>How far a number has risen, from 0 to <see cref="MaxRise"/>. Critical hits don't rise.</summary>
    static float GetRise(CombatText text)
    {
        bool isRising = text.CurrentPhase == CombatText.Phase.Rise && text.combatTextType != CriticalDamage;
        return isRising ? MaxRise * text.Progress * text.Progress : 0f;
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
    void UpdateLabel(ShownNumber number)
    {
        CombatText text = number.Text;
        float rise = GetRise(text);
        float scale = GetAnimatedScale(text, rise) * number.Scale;

        // The numbers follow the unit's head while it lives. When it has died, they stay where the head was.
        Unit? target = text.GetTarget();
        if (target is not null && target.IsAlive())
            number.HeadPosition = GetHeadPosition(text);

        float spreadFactor = 1f + Drift * rise;
        float x = number.HeadPosition.X + slotOffsets[number.Slot].X * spreadFactor;
        float y = number.ShiftedPositionOverHead.Y - RiseHeight * rise;
        float opacityWhileRising = MaxRise - rise;    // Above 1, it has no effect: the number fades in the last part of its rise.
        float opacityNearTopBar = (y - MinY) / FadeHeight;
        float opacity = Math.Min(opacityWhileRising, opacityNearTopBar);
        number.Label.Color = Color.White.WithOpacity(Math.Clamp(opacity, 0f, 1f));
        number.Label.Object.DrawOrder = text.drawOrder;
        number.Label.Object.LocalScale = new Vector3(scale, scale, 1f);
        number.Label.Object.LocalPosition = new Vector3(x, Math.Max(y, MinY), 0f);
    }

    /// <summary>The position of the unit's head in canvas units.</summary>
    Vector2 GetHeadPosition(CombatText text)
    {
        Unit? target = text.GetTarget();
        if (target is null || !target.Exists())
        {
            Vector2 lastHeadPosition = text.GetTargetHeadPos();
            return Camera.ToCanvas(FieldPerspective.Project(lastHeadPosition));
        }
        const float minHeadY = HPBarsView.MinY + HeadDistance;    // Tall figures reach behind the cards of the main screen.
        Vector2 position = Camera.ToCanvas(FieldPerspective.Project(target.GetDrawnPosition()));
        float headHeight = target.figure.HeadHeight * Camera.PictureScale * Camera.Zoom;
        return position with { Y = Math.Max(position.Y - headHeight, minHeadY) };
    }
}
