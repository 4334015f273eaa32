using System.Runtime.InteropServices;

namespace Vellicor.Game;

/// <summary>The window with the player's accounts on other devices. The player can choose one of them to play it on this computer from now on.</summary>
public sealed class AccountList : Component, iShow
{
    const float ListHeight = 640f;

    // Build creates the component and sets the fields up to the next empty line. They are never null afterwards.
    LatestRequest accountInquiry = null!;
    ListPanel list = null!;

    [Window(eWindowType.AccountList, HidesAssets = true)]
    static SceneObject Build() => Kit.Window<AccountList>("디바이스 변경", (window, body) =>
    {
        window.accountInquiry = new LatestRequest(window);
        window.list = body.List(ListHeight, PersonRow.Pitch);
        window.list.EmptyNote = Locale.Text("* 변경 가능한 계정이 없습니다.");
    }, WindowSize.Tall);

    public void Show()
    {
        list.Clear();
        list.IsLoading = true;
        var request = new RequestAccountListClass
        {
            package = Global.PACKAGE,
            userID = DataManager.GetUserID(),
            userGID = GameServiceManager.Instance.GetID(),
            clientOS = Util.GetOS(),
        };
        accountInquiry.Request<AccountListClass>(eServerAPIType.GetAccountList, request.ToJson(), AddAccounts, onFailed: () => list.ShowFailure(Show));
    }

    /// <summary>Adds a row for each account in the server's answer.</summary>
    void AddAccounts(AccountListClass answer)
    {
        Action openNoProfile = () => { };
        list.IsLoading = false;
        foreach (AccountInfoClass account in answer.accountList ?? [])
        {
            string portrait = Util.GetPortrait(account.portrait);
            PersonRow row = PersonRow.Build(list.Content, list.RowWidth, account.userNo, portrait, location: "", account.nickname);
            row.Clicked = openNoProfile;    // In other lists, a click on a person opens the profile.
            row.AddButton("변경", () => OnClick_Change(account));
            row.AddHeroes(GetHeroesForPortraits(account));
        }
        list.Reposition();
    }

    /// <summary>
    /// Finds the heroes whose portraits are shown for an account: those in its team. A portrait can't be made from the account's saved heroes, so the present
    /// player's heroes of the same kinds are returned.
    /// </summary>
    static IEnumerable<Hero> GetHeroesForPortraits(AccountInfoClass account)
    {
        UserData presentPlayer = DataManager.Instance.userData;
        int formation = presentPlayer.userSaveData.teamFormatinoIndex;
        foreach (UserCharacterInfoClass? heroOfAccount in ReadHeroes(account))
        {
            bool isInTeam = heroOfAccount is not null && GetPosition(heroOfAccount, formation) != eUnitPosition.None;
            if (!isInTeam)
                continue;
            Hero? heroWithSamePortrait = presentPlayer.heroData.GetHero(heroOfAccount!.unitID);
            if (heroWithSamePortrait is not null)
                yield return heroWithSamePortrait;
        }
    }

    /// <summary>Reads the account's heroes. If they can't be read, the account is shown without them.</summary>
    static UserCharacterInfoClass?[] ReadHeroes(AccountInfoClass account)
    {
        if (string.IsNullOrEmpty(account.userCharacterData))
            return [];
        try
        {
            return Json.Read<UserCharacterInfoClass?[]>(account.userCharacterData);
        }
        catch (System.Text.Json.JsonException exception)
        {
            Log.Warning($"The heroes of an account can't be read: {exception.Message}");
            return [];
        }
    }

    /// <summary>
    /// The position of a hero in one of the player's formations, or None if the hero isn't in it. In the formation for battles on resource islands, every hero
    /// counts as a member.
    /// </summary>
    static eUnitPosition GetPosition(UserCharacterInfoClass hero, int formation) => formation switch
    {
        Formation.AllBattles => hero.allPosition,
        Formation.Stages => hero.stagePosition,
        Formation.PvP => hero.pvpPosition,
        _ => eUnitPosition.A,
    };

    static void OnClick_Change(AccountInfoClass account)
    {
        SoundManager.PlayButtonClick();
        var request = new RequestChangeDeviceClass { changeUserNo = account.userNo, deviceModel = RuntimeInformation.RuntimeIdentifier };
        AccountEnding.Request(eServerAPIType.ChangeDevice, request.ToJson(), finishAndGetNotice: () => new SystemNotice(eSystemPopupType.NeedToReLogin));
    }
}
