using Vellicor.Game;

namespace Vellicor.Testing;

/// <summary>Looks after what has to hold at any moment of a run, and from one run to the next.</summary>
sealed class Guard
{
    readonly Witness witness;
    readonly string[] saved;
    Tickets? tickets;

    public Guard(World world) : this(world, saved: [], player: default) { }

    /// <param name="saved">What the run before has left.</param>
    Guard(World world, string[] saved, (int, int) player)
    {
        (this.saved, Player) = (saved, player);
        witness = new Witness(world.Service<IWeb>());
        Line = new Line(world, witness);
        world.Provide<IWeb>(Line);
    }

    public Line Line { get; }

    /// <summary>The player's record has been loaded.</summary>
    public bool HasPlayer { get; private set; }

    /// <summary>Main server and number.</summary>
    (int Server, int No) Player { get; set; }

    /// <summary>For the next run of the same player. The server hasn't changed its mood.</summary>
    public Guard Next(World world) => new(world, witness.Saved.Length > 0 ? witness.Saved : saved, Player) { Line = { State = Line.State } };

    public void Look()
    {
        if (!HasPlayer && DataManager.Instance.userData?.initLoadUserDataResult is eLoadingDataResult.Done)
        {
            HasPlayer = true;
            CompareSave();
        }
        if (!GameManager.allInited)
            return;
        (tickets ??= new Tickets()).Look();
        if (CharacterInventoryUI.Instance.IsShow() && !GameManager.Instance.IsPause())
            throw new Trouble("The battle goes on behind the heroes' gear.");
    }

    /// <summary>Another account may have been chosen, or this one deleted.</summary>
    void CompareSave()
    {
        var now = (DataManager.GetMainServer(), DataManager.GetUserNo());
        if (now == Player)
            foreach (var (before, after) in saved.Zip(Witness.Record))
                if (before != after)
                    throw new Trouble($"What was saved comes back as something else: {Difference(before, after)}");
        Player = now;
    }

    static string Difference(string before, string after)
    {
        const int around = 60;
        int same = before.Zip(after).TakeWhile(letters => letters.First == letters.Second).Count(), start = Math.Max(0, same - around);
        return $"…{before[start..Math.Min(before.Length, same + around)]}… is now …{after[start..Math.Min(after.Length, same + around)]}…";
    }
}
