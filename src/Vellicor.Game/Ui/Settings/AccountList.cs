using System.Runtime.InteropServices;

namespace Vellicor.Game;

/// <summary>The player's accounts on other machines, one of which can be played here from now on.</summary>
public sealed class AccountList : Component, iShow
{
    const float ListHeight = 640f;

    LatestRequest accountInquiry = null!;    // bound by Build
    ListPanel list = null!;

    [Window(eMessageBoxType.AccountList, HidesAssets = true)]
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
        accountInquiry.Request<AccountListClass>(eServerAPIType.GetAccountList, request.ToJson(), AddItem, failed: () => list.ShowFailure(Show));
    }

    void AddItem(AccountListClass answer)
    {
        list.IsLoading = false;
        foreach (AccountInfoClass account in answer.accountList ?? [])
        {
            PersonRow row = PersonRow.Build(list.Content, list.RowWidth, account.userNo, Util.GetPortrait(account.portrait), location: "", account.nickname);
            row.Clicked = () => { };
            row.AddButton("변경", () => OnClick_Change(account));
            row.AddHeroes(HeroesOf(account));
        }
        list.Reposition();
    }

    /// <summary>Those that stand in the formation that is played here. An account is shown without them when they can't be read.</summary>
    static IEnumerable<UserCharacterInfo> HeroesOf(AccountInfoClass account)
    {
        UserData player = DataManager.Instance.userData;
        UserCharacterInfoClass?[] heroes = [];
        try
        {
            if (!string.IsNullOrEmpty(account.userCharacterData))
                heroes = Json.Read<UserCharacterInfoClass?[]>(account.userCharacterData);
        }
        catch (System.Text.Json.JsonException failure)
        {
            Log.Warning($"The heroes of an account can't be read: {failure.Message}");
        }
        return from hero in heroes
               where hero is not null && PlaceOf(hero, player.userSaveData.teamFormatinoIndex) != eUnitPosition.None
               let known = player.userCharacterData.GetHero(hero.unitID)
               where known is not null
               select known;
    }

    /// <summary>For the team of the islands all heroes count.</summary>
    static eUnitPosition PlaceOf(UserCharacterInfoClass hero, int formation) => formation switch
    {
        Formation.AllBattles => hero.allPosition,
        Formation.Stages => hero.stagePosition,
        Formation.PvP => hero.pvpPosition,
        _ => eUnitPosition.A,
    };

    /// <summary>The other rows wait behind the loading sign too: only one account can come.</summary>
    static void OnClick_Change(AccountInfoClass account)
    {
        SoundManager.PlayButtonClick();
        var request = new RequestChangeDeviceClass { changeUserNo = account.userNo, deviceModel = RuntimeInformation.RuntimeIdentifier };
        AccountEnding.Request(eServerAPIType.ChangeDevice, request.ToJson(), done: () => new(eSystemPopupType.NeedToReLogin));
    }
}
