namespace Roveru77;

/// <summary>On which stages the other players on the map are now.</summary>
public class ArmyUserUpdateDataClass
{
    public ArmyUserUpdateInfoClass[]? armyUserList;
}

public class ArmyUserUpdateInfoClass
{
    public int userNo;
    public int stage;
}
