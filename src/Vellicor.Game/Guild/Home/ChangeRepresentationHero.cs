/*
 * Lists the heroes placed in the formation in use as cards, and makes the touched one the player's
 * representative. Show rebuilds the cards from the current formation. A touch writes the hero and
 * its slot into the save data before the request goes out, and OnResult then closes the window, so
 * the local choice stands whatever the server answers.
 */
using System.Numerics;

namespace Vellicor.Game;

/// <summary>The window in which the player chooses a hero of the team to represent the player in the guild's home and its battles.</summary>
public sealed class ChangeRepresentationHero : Component, iShow, iWWWResult
{
    const float ListHeight = 500f;
    const float CardWidth = 112f, CardHeight = 148f, GapX = 6f, GapY = 8f;
    const int Columns = 5;

    readonly List<KitButton> cards = [];
    ListPanel list = null!;    // assigned by Build

    static UserData Player => DataManager.Instance.userData;

    [Window(eWindowType.ChangeRepresentationHero)]
    static SceneObject Build() => Kit.Window<ChangeRepresentationHero>("내 대표 영웅 설정", (window, body) =>
    {
        var cardPitch = new Vector2(CardWidth + GapX, CardHeight + GapY);
        window.list = Kit.List(body.Object, body.ReserveBox(ListHeight), cardPitch, Columns);
        window.list.EmptyNote = Locale.Text("한 명 이상 배치를 해야 합니다.");
    }, WindowSize.Medium);

    public void Show()
    {
        // Emptied together with the list, so that OnClick_Select locks only the cards now shown.
        cards.Clear();
        list.Clear();
        foreach (Hero hero in Player.heroData.GetAllocatedHeroList(Formation.InUse))
            cards.Add(AddCard(hero));
        list.Reposition();
    }

    /// <summary>Closes the window, even if the request has failed. The next save also tells the server which hero the player has chosen.</summary>
    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (result != eServerResult.OK)
            Toast.Show("다음 저장 때 서버에 전송됩니다.");
        WindowManager.Instance.CloseWindow(eWindowType.ChangeRepresentationHero, eWindowResult.Confirm);
    }

    /// <summary>Adds a card with the hero's portrait above the word "Select".</summary>
    KitButton AddCard(Hero hero)
    {
        const float iconSize = 96f, iconInset = (CardWidth - iconSize) / 2f;
        // The portrait ends at 8 + 96 = 104, the caption starts at 108 and is 148 - 112 = 36 high,
        // which leaves 4 below it.
        const float captionX = 8f, captionY = CardWidth - 4f;

        KitButton card = KitButton.Build(list.Content, new Rect(0f, 0f, CardWidth, CardHeight), "button secondary", () => OnClick_Select(hero));
        card.Object.GetRequiredComponent<Panel>().CanBeCulled = true;
        card.IsChosen = hero.unitID == Player.GetHeadHeroID();
        Kit.Hero(card.Face, iconInset, iconInset, iconSize).Init(hero);

        var captionBox = new Rect(captionX, captionY, CardWidth - 2f * captionX, CardHeight - CardWidth);
        card.Caption = Kit.TranslatedLabel(card.Face, captionBox, "선택", Theme.Button with { Size = 20f }, TextAlign.Centre);
        return card;
    }

    void OnClick_Select(Hero hero)
    {
        SoundManager.PlayButtonClick();

        // The slot is looked up in the same formation from which Show took the heroes.
        int slot = (int)hero.GetUnitPosition(Formation.InUse);
        Player.userSaveData.representationHeroID = (int)hero.unitID;
        Player.userSaveData.representationHeroIndex = slot;
        // The guild's member list holds its own record of the choice, so it is changed too;
        // without an entry for the player, this step is skipped.
        GuildUserInfo? ownEntry = Player.userGuildData.GetGuildMember(DataManager.GetUserNo());
        if (ownEntry is not null)
            ownEntry.representationHeroID = hero.unitID;

        // The cards are not unlocked again: OnResult closes the window on success and failure
        // alike, and Show builds new ones.
        foreach (KitButton card in cards)
            card.IsLocked = true;
        var request = new RequestChangeRepresentationHeroClass { userID = DataManager.GetUserID(), heroSlot = slot, heroUnitID = hero.unitID };
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestChangeRepresentationHero, request.ToJson());
    }
}
