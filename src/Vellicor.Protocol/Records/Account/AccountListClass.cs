namespace Roveru77;

/// <summary>The player's accounts on other devices that can be moved to this one.</summary>
public class AccountListClass
{
    public AccountInfoClass[]? accountList;
}

public class AccountInfoClass
{
    public int userNo;
    public string? nickname;
    public int portrait;

    /// <summary>The account's heroes, as the JSON text of an array of <see cref="UserCharacterInfoClass"/>.</summary>
    public string? userCharacterData;
}
