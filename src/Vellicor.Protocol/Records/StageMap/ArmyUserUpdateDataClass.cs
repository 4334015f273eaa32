namespace Roveru77;

public class ArmyUserUpdateDataClass
{
    public ArmyUserUpdateInfoClass[]? armyUserList;
}

public class ArmyUserUpdateInfoClass
{
    public int userNo;
    public int stage;
}
