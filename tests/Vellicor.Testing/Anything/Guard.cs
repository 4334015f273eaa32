using Vellicor.Game;

namespace Vellicor.Testing;

/// <summary>Looks after what has to hold at any moment of a run, and from one run to the next.</summary>
sealed class Guard
{
    /// <summary>A lost answer is waited for half a minute, and the next save after it.</summary>
    static readonly TimeSpan longestSave = TimeSpan.FromSeconds(45.0);

    readonly World world;
    readonly Witness witness;
    /// <summary>What each player's last run has left, by main server and number.</summary>
    readonly Dictionary<(int, int), string[]> saved;
    readonly List<Asker> askers = [];
    Tickets? tickets;
    int questions;
    /// <summary>The server may have taken a ticket of which the game doesn't know. Whoever tries the same again gets his fight for it.</summary>
    bool isInDoubt;
    /// <summary>For so long no save could fail, nor was the player still asked about one; and the last look.</summary>
    TimeSpan calm, looked;

    public Guard(World world) : this(world, saved: []) { }

    Guard(World world, Dictionary<(int, int), string[]> saved)
    {
        (this.world, this.saved) = (world, saved);
        witness = new Witness(world.GetService<IWeb>());
        Line = new Line(world, witness);
        world.SetService<IWeb>(Line);
    }

    public Line Line { get; }

    /// <summary>The player's record has been loaded.</summary>
    public bool HasPlayer { get; private set; }

    static (int, int) Player => (DataManager.GetMainServer(), DataManager.GetUserNo());

    /// <summary>For the next run, which another player may begin. The server hasn't changed its mood.</summary>
    public Guard Next(World world) => new(world, saved) { Line = { State = Line.State } };

    /// <summary>The run ends; its world is still there.</summary>
    public void Keep()
    {
        if (witness.Saved.Length > 0)
            saved[Player] = witness.Saved;
    }

    public void Ask() => askers.Add(new Asker(++questions));

    public void Look()
    {
        askers.RemoveAll(asker => !asker.Look());
        if (!HasPlayer && DataManager.Instance.userData?.initLoadUserDataResult is eLoadingDataResult.Done)
        {
            HasPlayer = true;
            CompareSave();
        }
        isInDoubt |= Line.State is eLine.Lost or eLine.Cut;
        LookForFailedSave();
        if (!GameManager.allInited)
            return;
        (tickets ??= new Tickets()).Look(isInDoubt);
        if (GameManager.Instance is { CanGiveUp: true, Kind.Meter: not eMeter.None } && MainMenu.Instance.GetCurrentMenu() != eMainManu.Hero)
            throw new Trouble($"Another tab than the damage meter's is open in a fight: {MainMenu.Instance.GetCurrentMenu()}.");
        if (UIManager.Instance.IsPause() && !GameManager.Instance.Kind.Has(eBattleTrait.Boosters))
            throw new Trouble("The player has paused the game, and nothing that he sees ends it.");
        if (CharacterInventoryUI.Instance.IsShow() && !GameManager.Instance.IsPause())
            throw new Trouble("The battle goes on behind the heroes' gear.");
    }

    void LookForFailedSave()
    {
        bool hasFailed = Scenery.IsAsked("게임을 저장하지 못했습니다.\r\n저장하지 않고 종료할까요?");
        TimeSpan passed = world.ElapsedTime - looked;
        calm += passed < longestSave ? passed : TimeSpan.Zero;    // while a machine sleeps, nothing is saved
        looked = world.ElapsedTime;
        if (Line.State is not (eLine.Well or eLine.Slow) || hasFailed && calm <= longestSave)
            calm = TimeSpan.Zero;
        else if (hasFailed)
            throw new Trouble("The game couldn't be saved, it says, and the server was there.");
    }

    void CompareSave()
    {
        if (!saved.TryGetValue(Player, out string[]? record))
            return;
        foreach (var (before, after) in record.Zip(Witness.Record))
            if (before != after)
                throw new Trouble($"What was saved comes back as something else: {Difference(before, after)}");
    }

    static string Difference(string before, string after)
    {
        const int around = 60;
        int same = before.Zip(after).TakeWhile(letters => letters.First == letters.Second).Count(), start = Math.Max(0, same - around);
        return $"…{before[start..Math.Min(before.Length, same + around)]}… is now …{after[start..Math.Min(after.Length, same + around)]}…";
    }
}
