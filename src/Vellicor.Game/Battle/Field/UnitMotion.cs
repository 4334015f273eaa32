using System.Numerics;
using static Vellicor.Game.eUnitState;

namespace Vellicor.Game;

/// <summary>
/// Moves the figure of a unit like a body: it breathes, hops while it runs, recoils from hits, cheers after a victory and falls over when it dies. All of this
/// is calculated when the figure is drawn, and has no influence on the battle. Times are in seconds, angles in radians, and distances in the units in which the
/// figure is drawn before it is scaled for the screen.
/// </summary>
sealed class UnitMotion
{
    /// <summary>A time in the past at which nothing can have happened to the figure.</summary>
    const double LongAgo = -100.0;

    /// <summary>The value of <see cref="fallStart"/> while the unit is alive.</summary>
    const double NotFallen = -1.0;

    const float HopTime = 0.2f, HopHeight = 15f;

    /// <summary>
    /// The speeds between which a figure runs. They are distances per second, in the units in which the figure is drawn before it is scaled for the screen.
    /// Above the highest speed, the unit hasn't run but has been put at another position.
    /// </summary>
    const float MinRunSpeed = 60f, MaxRunSpeed = 4000f;

    /// <summary>The angle by which a running figure leans forward, and how fast the figure takes on this angle.</summary>
    const float MaxLean = 0.14f, LeanRate = 18f;

    const float RecoilTime = 0.24f, RecoilDistance = 9f;

    /// <summary>A critical hit pushes the figure this many times as far as another hit.</summary>
    const float HeavyRecoilFactor = 1.7f;

    /// <summary>How long a critical hit freezes the figures, and the shortest time between two such moments.</summary>
    const float FreezeTime = 0.06f, MinTimeBetweenFreezes = 0.35f;

    const float BreathTime = 2.4f, BreathDepth = 0.022f;
    const float FallTime = 0.24f, FallAngle = 1.45f;
    const float CheerTime = 0.42f, CheerHeight = 20f;

    /// <summary>A figure blinks once while its idle clip is played this number of times.</summary>
    const int RoundsPerBlink = 3;

    /// <summary>The time when the figure was last drawn.</summary>
    double currentTime;

    double hitTime;
    double freezeEnd;
    double fallStart;

    /// <summary>The number of hops and of cheering jumps. The fraction is the progress of the present one.</summary>
    double elapsedHops, elapsedCheers;

    /// <summary>A different number from 0 to 1 for each unit. Without it, all figures would breathe in step.</summary>
    float phase;

    /// <summary>The strength with which the last hit pushes the figure to the right. It is negative if the hit pushes to the left.</summary>
    float recoilFactorX;

    float lean;
    Vector2 position;
    int lastIdleFrame;

    /// <summary>Counts the rounds of the idle clip.</summary>
    int idleRounds;

    bool isFirstFrame;

    /// <summary>The position of the figure. It differs from the position of the unit during a recoil, and for a moment after a critical hit.</summary>
    public Vector2 Position => position;

    /// <summary>The height of the feet above the ground.</summary>
    public float Height { get; private set; }

    /// <summary>The clockwise rotation around the feet.</summary>
    public float Rotation { get; private set; }

    /// <summary>The factors for width and height of the figure.</summary>
    public Vector2 Stretch { get; private set; } = Vector2.One;

    /// <summary>Whether a critical hit freezes the figure at the moment, so that its picture stays the same.</summary>
    public bool IsFrozen => currentTime < freezeEnd;

    public bool IsBlinking { get; private set; }
    public bool IsCheering { get; private set; }
    public bool IsRunning { get; private set; }

    public double RunStartTime { get; private set; }

    public Vector2 RunStartPosition { get; private set; }

    /// <summary>Prepares the figure for another unit.</summary>
    public void Reset(Unit unit)
    {
        phase = GetEvenlySpreadPhase(unit.GetUniqueNumber());
        hitTime = LongAgo;
        freezeEnd = LongAgo;
        RunStartTime = LongAgo;
        fallStart = NotFallen;
        elapsedHops = 0.0;
        elapsedCheers = 0.0;
        lean = 0f;
        isFirstFrame = true;
        ChooseFirstBlink();
    }

    void ChooseFirstBlink() => idleRounds = (int)(phase * RoundsPerBlink);

    /// <summary>Returns a different number from 0 to 1 for each unit. Multiples of the golden ratio spread these numbers evenly.</summary>
    static float GetEvenlySpreadPhase(int unitNumber)
    {
        const float goldenRatio = 0.618034f;
        return unitNumber * goldenRatio % 1f;
    }

    /// <summary>Pushes the figure away from a hit for a moment.</summary>
    /// <param name="direction">1 if the hit pushes the figure to the right, -1 if it pushes to the left.</param>
    public void StartRecoil(double time, float direction, bool isCritical)
    {
        hitTime = time;
        recoilFactorX = isCritical ? HeavyRecoilFactor * direction : direction;
        if (isCritical)
            Freeze(time);
    }

    /// <summary>Freezes the figure for a moment, which makes a hit look heavy.</summary>
    public void Freeze(double time)
    {
        if (time - freezeEnd > MinTimeBetweenFreezes)
            freezeEnd = time + FreezeTime;
    }

    /// <param name="unitPosition">The position at which the unit is drawn now.</param>
    public void Update(Unit unit, Vector2 unitPosition, double time)
    {
        float elapsed = isFirstFrame ? 0f : (float)(time - currentTime);
        currentTime = time;
        if (IsFrozen && !isFirstFrame)
            return;

        isFirstFrame = false;
        UpdateRunning(unit, unitPosition, elapsed);
        elapsedHops = AdvanceJumps(elapsedHops, goesOn: IsRunning, elapsed / HopTime);
        IsCheering = !IsRunning && HasWon(unit);
        elapsedCheers = AdvanceJumps(elapsedCheers, goesOn: IsCheering, elapsed / GetCheerTime());

        Height = GetJumpHeight(elapsedHops) * HopHeight + GetJumpHeight(elapsedCheers) * CheerHeight;
        Rotation = lean + UpdateFallAngle(unit);
        UpdateStretch(unit);
        AddRecoil();
    }

    /// <summary>
    /// The frame of the idle clip that this figure shows. Each figure is ahead of its unit's clip by another number of frames, so that the figures don't all
    /// breathe at the same time.
    /// </summary>
    public int GetShiftedIdleFrame(int clipFrame)
    {
        int framesAhead = (int)(phase * UnitClip.FrameCount);
        return (clipFrame + framesAhead) % UnitClip.FrameCount;
    }

    /// <summary>Lets the figure blink in the first frame of its idle animation, but not each time that the animation is repeated.</summary>
    public void UpdateBlinking(int idleFrame)
    {
        bool startsNewRound = idleFrame == 0 && lastIdleFrame != 0;
        if (startsNewRound)
            idleRounds++;
        lastIdleFrame = idleFrame;
        IsBlinking = idleFrame == 0 && idleRounds % RoundsPerBlink == 0;
    }

    void UpdateRunning(Unit unit, Vector2 unitPosition, float elapsed)
    {
        float speed = elapsed > 0f ? Vector2.Distance(position, unitPosition) / elapsed : 0f;
        float directionX = MathF.Sign(unitPosition.X - position.X);
        bool wasRunning = IsRunning;
        bool hasBeenPutElsewhere = speed >= MaxRunSpeed;
        IsRunning = speed > MinRunSpeed && !hasBeenPutElsewhere && unit.unitState is not (DIE or DEAD);
        bool startsToRun = IsRunning && !wasRunning;
        if (startsToRun)
        {
            RunStartTime = currentTime;
            RunStartPosition = position;
        }
        position = unitPosition;

        float wantedLean = IsRunning ? directionX * MaxLean : 0f;
        lean += (wantedLean - lean) * Math.Min(elapsed * LeanRate, 1f);
    }

    /// <summary>Seconds that a jump of joy takes. Each figure jumps at its own speed, which is up to 10 percent faster or slower than the usual one.</summary>
    float GetCheerTime()
    {
        const float minFactor = 0.9f;
        const float factorRange = 0.2f;
        return CheerTime * (minFactor + factorRange * phase);
    }

    /// <summary>
    /// Adds the progress of a frame to the number of jumps that a figure has made while it runs or cheers. When it stops, it still finishes the jump that has
    /// begun.
    /// </summary>
    /// <param name="goesOn">Whether the figure starts another jump after this one.</param>
    static double AdvanceJumps(double elapsedJumps, bool goesOn, float progress)
    {
        double endOfJump = Math.Ceiling(elapsedJumps);
        return goesOn ? elapsedJumps + progress : Math.Min(elapsedJumps + progress, endOfJump);
    }

    /// <summary>The height of the present jump, from 0 to 1.</summary>
    static float GetJumpHeight(double elapsedJumps) => MathF.Abs(MathF.Sin((float)(elapsedJumps % 1.0) * MathF.PI));

    static bool HasWon(Unit unit)
    {
        GameManager game = GameManager.Instance;
        return game.IsBattleOver() && game.bgShift == 0f && unit.IsAlive()
            && UnitManager.Instance.CountUnitsOnField(unit.GetEnemyTeam()) == 0;
    }

    /// <summary>Returns the angle of the figure, which falls away from the enemy when the unit has died. Stores when the fall has begun.</summary>
    float UpdateFallAngle(Unit unit)
    {
        if (unit.unitState is not (DIE or DEAD))
        {
            fallStart = NotFallen;
            return 0f;
        }
        bool startsToFall = fallStart == NotFallen;
        if (startsToFall)
            fallStart = currentTime;
        float progress = Math.Min((float)(currentTime - fallStart) / FallTime, 1f);
        return (unit.IsFlipped() ? FallAngle : -FallAngle) * progress * progress;
    }

    /// <summary>Stretches the figure while it breathes and jumps.</summary>
    void UpdateStretch(Unit unit)
    {
        const float stretchOfJump = 0.05f;
        const float breathWidthRatio = 0.6f;

        float breathProgress = (float)((currentTime / BreathTime + phase) % 1.0);
        float breath = unit.IsAlive() ? MathF.Sin(breathProgress * MathF.Tau) * BreathDepth : 0f;
        float jump = Height / CheerHeight * stretchOfJump;
        Stretch = new Vector2(1f - breathWidthRatio * breath - jump, 1f + breath + jump);
    }

    /// <summary>Pushes the figure away from the last hit, and bends and squeezes it.</summary>
    void AddRecoil()
    {
        const float recoilAngle = 0.09f;
        const float widthIncrease = 0.07f;
        const float heightDecrease = 0.11f;

        float remainingRatio = 1f - (float)(currentTime - hitTime) / RecoilTime;
        if (remainingRatio is <= 0f or > 1f)
            return;
        float strength = remainingRatio * remainingRatio;
        position.X += recoilFactorX * RecoilDistance * strength;
        Rotation += recoilFactorX * recoilAngle * strength;
        Stretch *= new Vector2(1f + widthIncrease * strength, 1f - heightDecrease * strength);
    }
}
