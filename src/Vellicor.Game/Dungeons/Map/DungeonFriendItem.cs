namespace Vellicor.Game;

/// <summary>A player who would come along, and the switch for the choice.</summary>
public sealed class DungeonFriendItem : Component
{
    /// <summary>A player needs so much of a stage to be asked.</summary>
    const int MinStage = 200;

    const int FirstStep = 10, Step = 20, Wanted = 5;

    Toggle toggle = null!;    // bound by Build
    ArmyUserInfoClass userData = null!;

    public bool IsChosen => toggle.IsOn;

    public ArmyUserInfoClass GetArmyData() => userData;

    /// <summary>Those who have come about as far as the player or less: five of them, or all when there are fewer. The strongest first.</summary>
    public static List<ArmyUserInfoClass> SelectCandidates(IReadOnlyList<ArmyUserInfoClass> others, int ownStage)
    {
        if (others.Count == 0)
            return [];
        int last = others.Select(other => other.realMaxStage).Order().ElementAt(Math.Min(others.Count, Wanted) - 1);
        int beyond = Math.Max(last, MinStage) - ownStage - FirstStep;
        int most = ownStage + FirstStep + Step * Math.Max(0, (beyond + Step - 1) / Step);
        return [.. others.Where(other => other.realMaxStage <= most).OrderByDescending(other => other.realMaxStage)];
    }

    internal static DungeonFriendItem Build(SceneObject list, float width, ArmyUserInfoClass user, bool isChosen)
    {
        PersonRow row = PersonRow.Build(list, width, user.userNo, Util.GetPortrait(user.portrait), location: "", user.nickname);
        DungeonFriendItem item = row.Object.AddComponent<DungeonFriendItem>();
        item.userData = user;
        item.toggle = row.Row.AddToggle(changed: null);
        item.toggle.IsOn = isChosen;
        row.Line = Phrase.NameAndValue(Locale.Text("최고 클리어 스테이지"), user.realMaxStage.ToNumberFormat());
        return item;
    }
}
