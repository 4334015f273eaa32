using System.Numerics;
using static Vellicor.Game.eUnitState;

namespace Vellicor.Game;

/// <summary>
/// What makes a figure a body: it breathes, hops where the unit only changes its place, gives way to a blow, cheers and tips over.
/// All of it follows from the unit and the clock whenever the figure is drawn; the rules know nothing of it.
/// </summary>
sealed class UnitMotion
{
    const float HopTime = 0.2f, HopHeight = 15f, MinSpeed = 60f, MaxSpeed = 4000f, MaxLean = 0.14f;
    const float RecoilTime = 0.24f, RecoilWay = 9f, StopTime = 0.06f, MinBetweenStops = 0.35f;
    const float BreathTime = 2.4f, BreathDepth = 0.022f;
    const float FallTime = 0.24f, FallAngle = 1.45f, CheerTime = 0.42f, CheerHeight = 20f;

    /// <summary>It blinks in one out of so many rounds of its clip.</summary>
    const int RoundsToBlink = 3;

    double latestTime, struckAt, heldUntil, fellAt, hopProgress, cheerProgress;
    float phase, blow, lean;
    Vector2 position;
    int clipFrame, rounds;
    bool isFirstFrame;

    /// <summary>Where it stands, in units of pictures; a blow stops it for a moment.</summary>
    public Vector2 Position => position;

    /// <summary>How far its feet are off the ground.</summary>
    public float Height { get; private set; }

    /// <summary>Radians, clockwise, round the feet.</summary>
    public float Rotation { get; private set; }

    public Vector2 Stretch { get; private set; } = Vector2.One;

    /// <summary>Its picture stays what it is.</summary>
    public bool IsFrozen => latestTime < heldUntil;

    public bool IsBlinking { get; private set; }
    public bool IsCheering { get; private set; }
    public bool IsMoving { get; private set; }

    /// <summary>When it last ran off, and from where.</summary>
    public double RunStartTime { get; private set; }
    public Vector2 RunStartPosition { get; private set; }

    /// <summary>Another unit gets the figure.</summary>
    public void Reset(Unit unit)
    {
        // Golden steps spread any number of units evenly.
        phase = unit.GetUnitHashCode() * 0.618034f % 1f;
        struckAt = heldUntil = RunStartTime = -100.0;
        (fellAt, hopProgress, cheerProgress, lean, rounds, isFirstFrame) = (-1.0, 0.0, 0.0, 0f, (int)(phase * RoundsToBlink), true);
    }

    /// <summary>A blow lands; heavy ones stop time for a moment.</summary>
    /// <param name="way">1 pushes to the right, −1 to the left.</param>
    public void StartRecoil(double time, float way, bool isHeavy)
    {
        (struckAt, blow) = (time, isHeavy ? 1.7f * way : way);
        if (isHeavy)
            Freeze(time);
    }

    public void Freeze(double time)
    {
        if (time - heldUntil > MinBetweenStops)
            heldUntil = time + StopTime;
    }

    /// <param name="to">Where the unit is seen now.</param>
    public void Update(Unit unit, Vector2 to, double time)
    {
        float passed = isFirstFrame ? 0f : (float)(time - latestTime);
        latestTime = time;
        if (IsFrozen && !isFirstFrame)
            return;
        float speed = passed > 0f ? Vector2.Distance(position, to) / passed : 0f, ahead = MathF.Sign(to.X - position.X);
        bool runs = speed is > MinSpeed and < MaxSpeed && unit.unitState is not (DIE or DEAD);
        if (runs && !IsMoving)
            (RunStartTime, RunStartPosition) = (time, position);
        (position, isFirstFrame, IsMoving) = (to, false, runs);
        lean += ((runs ? ahead * MaxLean : 0f) - lean) * Math.Min(passed * 18f, 1f);
        hopProgress = AdvanceJumps(hopProgress, runs, passed / HopTime);
        IsCheering = !runs && HasWon(unit);
        cheerProgress = AdvanceJumps(cheerProgress, IsCheering, passed / (CheerTime * (0.9f + 0.2f * phase)));
        Height = GetJumpHeight(hopProgress) * HopHeight + GetJumpHeight(cheerProgress) * CheerHeight;
        Rotation = lean + UpdateFallAngle(unit);
        Breathe(unit);
        Recoil();
    }

    /// <summary>Every other time that the idle clip comes round; each figure at its own time.</summary>
    public int GetIdleFrame(int frame)
    {
        frame = (frame + (int)(phase * UnitClip.FrameCount)) % UnitClip.FrameCount;
        if (frame == 0 && clipFrame != 0)
            rounds++;
        clipFrame = frame;
        IsBlinking = frame == 0 && rounds % RoundsToBlink == 0;
        return frame;
    }

    /// <summary>A jump that has begun comes to its end.</summary>
    static double AdvanceJumps(double jumps, bool goesOn, float by) => goesOn ? jumps + by : Math.Min(jumps + by, Math.Ceiling(jumps));

    static float GetJumpHeight(double jumps) => MathF.Abs(MathF.Sin((float)(jumps % 1.0) * MathF.PI));

    static bool HasWon(Unit unit)
    {
        GameManager game = GameManager.Instance;
        return game.IsFinishedBattle() && game.bgShift == 0f && unit.IsAlive()
            && UnitManager.Instance.GetAliveUnitCount(unit.GetEnemyTeam()) == 0;
    }

    /// <summary>Away from the enemy, quicker and quicker.</summary>
    float UpdateFallAngle(Unit unit)
    {
        if (unit.unitState is not (DIE or DEAD))
        {
            fellAt = -1.0;
            return 0f;
        }
        if (fellAt < 0.0)
            fellAt = latestTime;
        float share = Math.Min((float)(latestTime - fellAt) / FallTime, 1f);
        return (unit.IsFlip() ? FallAngle : -FallAngle) * share * share;
    }

    void Breathe(Unit unit)
    {
        float breath = unit.IsAlive() ? MathF.Sin((float)((latestTime / BreathTime + phase) % 1.0) * MathF.Tau) * BreathDepth : 0f;
        float leap = Height / CheerHeight * 0.05f;
        Stretch = new Vector2(1f - 0.6f * breath - leap, 1f + breath + leap);
    }

    void Recoil()
    {
        float left = 1f - (float)(latestTime - struckAt) / RecoilTime;
        if (left is <= 0f or > 1f)
            return;
        left *= left;
        position.X += blow * RecoilWay * left;
        Rotation += blow * 0.09f * left;
        Stretch *= new Vector2(1f + 0.07f * left, 1f - 0.11f * left);
    }
}
