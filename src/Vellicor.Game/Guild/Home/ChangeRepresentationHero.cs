using System.Numerics;

namespace Vellicor.Game;

/// <summary>The heroes of the team; the player chooses the one that the guild sees.</summary>
public sealed class ChangeRepresentationHero : Component, iShow, iWWWResult
{
    const float ListHeight = 500f, Size = 112f, Height = 148f, Gap = 8f;
    const int Columns = 5;

    readonly List<KitButton> heroes = [];
    ListPanel list = null!;    // bound by Build

    static UserData Player => DataManager.Instance.userData;

    [Window(eMessageBoxType.ChangeRepresentationHero)]
    static SceneObject Build() => Kit.Window<ChangeRepresentationHero>("내 대표 영웅 설정", (window, body) =>
    {
        window.list = Kit.List(body.Object, body.TakeHeight(ListHeight), new Vector2(Size + Gap - 2f, Height + Gap), Columns);
        window.list.EmptyNote = Locale.Text("한 명이상 배치를 해야합니다.");
    }, WindowSize.Medium);

    public void Show()
    {
        heroes.Clear();
        list.Clear();
        foreach (UserCharacterInfo hero in Player.userCharacterData.GetAllocatedCharacterList(Formation.InUse))
            heroes.Add(AddItem(hero));
        list.Reposition();
    }

    /// <summary>The choice holds, also when the server couldn't be told: it stands in the next save.</summary>
    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (result != eServerResult.OK)
            Toast.Show("다음 저장 때 서버에 전송됩니다.");
        MessageBoxManager.Instance.CloseMessageBox(eMessageBoxType.ChangeRepresentationHero, eMessageBoxResult.Confirm);
    }

    KitButton AddItem(UserCharacterInfo hero)
    {
        const float iconSize = 96f, inset = (Size - iconSize) / 2f;
        KitButton button = KitButton.Build(list.Content, new Rect(0f, 0f, Size, Height), "button secondary", () => OnClick_Select(hero));
        button.Object.GetRequiredComponent<Panel>().CanBeCulled = true;
        button.IsChosen = hero.unitID == Player.GetHeadHeroID();
        Kit.Hero(button.Content, inset, inset, iconSize).Init(hero);
        button.Caption = Kit.TranslatedLabel(button.Content, new Rect(8f, Size - 4f, Size - 16f, Height - Size), "선택", Theme.Button with { Size = 20f }, TextAlign.Centre);
        return button;
    }

    void OnClick_Select(UserCharacterInfo hero)
    {
        SoundManager.PlayButtonClick();
        int slot = (int)hero.GetUnitPosition(Formation.InUse);
        (Player.userSaveData.representationHeroID, Player.userSaveData.representationHeroIndex) = ((int)hero.unitID, slot);
        if (Player.userGuildData.GetGuildMember(DataManager.GetUserNo()) is { } own)
            own.representationHeroID = hero.unitID;
        foreach (KitButton button in heroes)
            button.IsLocked = true;
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestChangeRepresentationHero,
            new RequestChangeRepresentationHeroClass { userID = DataManager.GetUserID(), heroSlot = slot, heroUnitID = hero.unitID }.ToJson());
    }
}
