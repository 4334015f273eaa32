namespace Vellicor.Game;

/// <summary>A row for another player whose heroes can fight beside the player's own in a dungeon of the map. A switch chooses him.</summary>
public sealed class CompanionRow : Component
{
    /// <summary>The list of possible companions offers at least this many players, if there are so many on the map.</summary>
    const int MinCandidates = 5;

    /// <summary>The player can always choose companions whose highest stage isn't above this one.</summary>
    const int MinStageLimit = 200;

    /// <summary>The player can always choose companions whose highest stage is at most this many stages above his own.</summary>
    const int StagesAbovePlayer = 10;

    /// <summary>
    /// The list of possible companions leaves out players above a certain highest stage. This limit starts <see cref="StagesAbovePlayer"/> stages above the
    /// player's own stage. It is raised by this many stages at a time, until it is at least <see cref="MinStageLimit"/> and leaves enough players in the list.
    /// </summary>
    const int LimitStep = 20;

    // Build sets these fields.
    Toggle toggle = null!;

    public ArmyUserInfoClass User { get; private set; } = null!;
    public bool IsChosen => toggle.IsOn;

    /// <summary>
    /// Selects the players whom the list offers, sorted by their highest stages. Players who have cleared many more stages than the player are left out.
    /// </summary>
    public static List<ArmyUserInfoClass> SelectCandidates(IReadOnlyList<ArmyUserInfoClass> others, int ownStage)
    {
        if (others.Count == 0)
            return [];

        int neededCandidates = Math.Min(others.Count, MinCandidates);
        int[] stagesFromLowest = [.. others.Select(other => other.realMaxStage).Order()];
        int limitForEnoughCandidates = stagesFromLowest[neededCandidates - 1];
        int limitNearPlayer = ownStage + StagesAbovePlayer;
        int minLimit = Math.Max(limitForEnoughCandidates, MinStageLimit);
        int stageLimit = RaiseInSteps(limitNearPlayer, minLimit, stepSize: LimitStep);
        return [.. others.Where(other => other.realMaxStage <= stageLimit).OrderByDescending(other => other.realMaxStage)];
    }

    /// <summary>Raises a limit in whole steps until it isn't below a minimum any more.</summary>
    static int RaiseInSteps(int limit, int minLimit, int stepSize)
    {
        if (limit >= minLimit)
            return limit;
        int missingStages = minLimit - limit;
        int steps = Util.DivideRoundingUp(missingStages, stepSize);
        return limit + steps * stepSize;
    }

    internal static CompanionRow Build(SceneObject list, float width, ArmyUserInfoClass user, bool isChosen)
    {
        PersonRow row = PersonRow.Build(list, width, user.userNo, Util.GetPortrait(user.portrait), location: "", user.nickname);
        CompanionRow companionRow = row.Object.AddComponent<CompanionRow>();
        companionRow.User = user;
        companionRow.toggle = row.Row.AddToggle(onChanged: null);
        companionRow.toggle.IsOn = isChosen;
        row.Line = Phrase.NameAndValue(Locale.Text("최고 클리어 스테이지"), user.realMaxStage.ToNumberFormat());
        return companionRow;
    }
}
