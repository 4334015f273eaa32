namespace Roveru77;

/// <summary>The player's accounts that can move to this device.</summary>
public class AccountListClass
{
    public AccountInfoClass[]? accountList;
}

public class AccountInfoClass
{
    public int userNo;
    public string? nickname;
    public int portrait;
    public string? userCharacterData;
}
