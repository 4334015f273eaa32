using static Vellicor.Game.eDailyQuestID;

namespace Vellicor.Game.Tests;

// What a player does who has been through the missions: follows red marks, the quest of the day, and the way to what is missing.
sealed partial class Newcomer
{
    /// <summary>Most touches from one deed to the next: marks don't lead in circles.</summary>
    const int MostTouches = 100;

    static readonly string[] takeWords = ["받기", "모두 받기", "메일로 받기", "무료"];

    /// <summary>In a window to which a mark has led, and in which it leads no further.</summary>
    static readonly string[] deedWords = ["장착", "승급", "강화", "즉시 강화", "환생", "아이템 분해", "슬롯 확장", "선택", "합성", "업그레이드"];

    /// <summary>Again and again, for as long as it is marked.</summary>
    static readonly string[] markedWords = [.. deedWords, "연속 강화 시작"];

    static DailyQuestInfo Quest => DataManager.Instance.userData.dailyQuestData.dailyQuestInfo;

    /// <summary>On the window that is open, or on the main screen.</summary>
    static IEnumerable<Badge> Marks => TopWindow is { } window ? Active<Badge>(window)
        : Active<Badge>(CharacterInventoryUI.Instance.IsShow() ? CharacterInventoryUI.Instance.Object : UIManager.Instance.Object)
            .Concat(Active<Badge>(MainMenu.Instance.Object));

    /// <summary>
    /// Touches every red mark, also those that it leads to, and takes or does what waits behind it; then what the card of the day's quest asks for.
    /// A mark that leads to nothing has to go, and whoever does all that he can comes to an end.
    /// </summary>
    public void TakeRewards()
    {
        const float markTime = 2f;
        HashSet<(Badge Mark, ItemInfo? Item)> seen = [];    // a cell shows another hero's item later
        for (int touches = 0; ;)
        {
            if (!GameManager.Instance.IsOnLadder)
                WaitForLadder();    // a mark has led to a fight
            seen.RemoveWhere(gone => !gone.Mark.Object.IsActive);
            if (Marks.FirstOrDefault(mark => seen.Add((mark, ItemOf(mark)))) is not { } mark)
            {
                if (TopWindow is null)
                {
                    if (CharacterInventoryUI.Instance.IsShow())
                    {
                        CharacterInventoryUI.Instance.Hide();    // beside it no other marks are seen
                        continue;
                    }
                    if (!DoWhatCardAsks())
                        return;
                    Leave();
                    play.Step(markTime);
                    continue;
                }
                if (WayOut is { } way)
                    Touch(way);
                else
                    play.Step(Pace);    // something is being made
                continue;
            }
            WaitForWork();
            touches += Follow(mark);
            if (TakeAll())
            {
                touches = 0;
                seen.Clear();
            }
            else
                Assert.True(touches < MostTouches && (!mark.Object.IsActive || Marks.Any(other => !seen.Contains((other, ItemOf(other))))),
                    $"The mark of {mark.Object.Parent!.Parent!.Name} leads to nothing, after {touches} touches.");
        }
    }

    /// <summary>As far as it takes only touches and tickets: the next rebirth comes by its own mark.</summary>
    /// <returns>False when there is no card, or nothing that helps.</returns>
    bool DoWhatCardAsks()
    {
        if (!DailyQuestAlramUI.Instance.Object.GetComponentsInChildren<NoticeCard>().First().Object.IsActive || Quest.CanGetReward()
            || Quest.GetDailyQuestID() is not (UpgradeArtifact or ClearDungeon or CreatePotion or WinPvPBattle))
            return false;
        int before = Quest.GetCurrentProgressCount();
        return Work(Quest.GetDailyQuestID()) && Quest.GetCurrentProgressCount() > before;
    }

    /// <summary>Works at the day's quest, after a look at its window. False when tickets have to come back first.</summary>
    /// <param name="patience">Seconds for each step.</param>
    public bool DoDailyQuest(float patience = 600f)
    {
        for ((int step, float start) = (-1, 0f); !Quest.IsCompleted();)
        {
            if (Quest.questStep != step)
                (step, start) = (Quest.questStep, ElapsedSeconds);
            Assert.True(ElapsedSeconds < start + patience, $"{Quest.GetDailyQuestID()} gets stuck at {Quest.GetCurrentProgressCount()}/{Quest.GetMaxProcressCount()} of step {step + 1}.");
            Leave();
            OpenArchivements();
            if (Find("받기") is { IsEnabled: true } reward)
            {
                Touch(reward);
                continue;
            }
            Leave();
            if (!Work(Quest.GetDailyQuestID()))
                return false;
        }
        Leave();
        return true;
    }

    /// <summary>Fights as often as the tickets allow.</summary>
    public void UseTickets()
    {
        Leave();
        foreach (eDailyQuestID fight in (ReadOnlySpan<eDailyQuestID>)[WinPvPBattle, ClearDungeon])
            while (Work(fight))
                Leave();
    }

    /// <summary>Looks through the catalogue for somebody who has a price.</summary>
    public void BuyHero()
    {
        Leave();
        Touch(eMainManu.Hero);
        Press("영웅 도감");
        foreach (AllHeroItem hero in Active<AllHeroItem>().Where(hero => !hero.hero.purchased).ToList())
        {
            Touch(hero);
            if (Find("구입") is not { } buy)
                continue;
            Touch(buy);
            Press("구입");    // it is asked about
            break;
        }
        Leave();
    }

    /// <summary>False when it needs a ticket that isn't there.</summary>
    bool Work(eDailyQuestID quest)
    {
        switch (quest)
        {
            case UpgradeHeroLevel:
                SpendSilver();
                break;
            case Reborn:
            case UnlockQuests when !CanSaveForQuest:
                BeginAnew();
                break;
            case UnlockQuests:
                OpenQuest();
                break;
            case WinPvPBattle when !DataManager.Instance.IsEnoughAsset(eAssetType.PvPTicket, 1):
            case ClearDungeon when !DataManager.Instance.IsEnoughAsset(eAssetType.DungeonTicket, 1):
                return false;
            case WinPvPBattle:
                GoToBattles(ePvPMenu.PvP);
                Touch(Active<PvPItem>().Select(item => item.SearchButton.GetRequiredComponent<KitButton>()).Last(search => search.IsEnabled));
                WaitForLadder();
                break;
            case ClearDungeon:
                GoToBattles(ePvPMenu.Dungeon);
                Press("던전 입장");
                Touch(Active<SelectDungeonLevelItem>().Last().EnterButton);    // the level above might be too hard
                WaitForLadder();
                break;
            case CreatePotion:
                Touch(eMainManu.WorldMap);
                Press("연금술");
                if (Find("제작") is { IsEnabled: false } && Active<KitButton>(Windows.GetCurrentMessageBoxObject()).FirstOrDefault(IsPotionToMake) is { } potion)
                    Touch(potion);
                Press("제작");
                if (Find("슬롯 확장") is not null && StorageManager.Instance.GetSellItemList().Count > 0)    // asked for when the storage is full
                    MakeRoomInStorage();
                else
                    Press("슬롯 확장");
                break;
            case UpgradeArtifact:
                Touch(eMainManu.Artifact);
                Press("레벨업");
                if (Windows.IsShowMessageBox(eMessageBoxType.NotEnoughItemConfirm))
                    BuyMaterial(Windows.GetCurrentMessageBoxObject()!);
                break;
        }
        return true;
    }

    /// <summary>Another row can cost what the potion takes: some wood goes, as the window proposes.</summary>
    void MakeRoomInStorage()
    {
        Leave();
        Press("창고");
        Press("분해");
        Press("아이템 분해");
    }

    void GoToBattles(ePvPMenu tab)
    {
        Touch(eMainManu.PvP);
        Touch(PvPUI.Instance.Object.GetComponentsInChildren<TabControl>().First().GetTab((int)tab).GetCanvasBounds().Centre);
    }

    /// <summary>While the party can't yet, it climbs.</summary>
    void BeginAnew()
    {
        Touch(eMainManu.Hero);
        Press("환생");
        if (Find("환생") is { IsEnabled: true } rebirth)
        {
            Touch(rebirth);
            return;
        }
        Leave();
        SpendSilver();
    }

    /// <summary>The first ones are open within minutes after a rebirth; for the others it takes hours.</summary>
    static bool CanSaveForQuest => DataManager.Instance.userData.questData.questList.Take(5).Any(quest => !quest.isOpen);

    /// <summary>The next quest is dear: from some stage on the player saves for it.</summary>
    void OpenQuest()
    {
        const int stageToSave = 20;
        Touch(eMainManu.Quest);
        if (Active<KitButton>().FirstOrDefault(button => button.IsEnabled && button.Caption?.Text == Locale.Text("퀘스트 오픈")) is { } open)
            Touch(open);
        else if (GameManager.Instance.GetCurrentStage() < stageToSave)
            SpendSilver();
        else
            play.Step(10f);
    }

    /// <summary>Behind the "+" of a window, and the shop's sign beside a material, is the shop, which shows what the player came for.</summary>
    void BuyMaterial(SceneObject lack)
    {
        Touch(Active<KitButton>(lack).First(button => button.Icon?.SpriteName is "plus" or "shop" or "mail"));
        play.Step(1f);
        if (Windows.IsShowMessageBox(eMessageBoxType.MailBox))
            Press("모두 받기");
        else if (!Windows.IsShowMessageBox(eMessageBoxType.ItemSell))
            BuyChosen();
        if (Windows.IsShowMessageBox(eMessageBoxType.ItemSell))
        {
            Press("아이템 분해");    // the bag is full
            Agree();
        }
        if (WayOut is { } way)    // a full bag in which nothing is to spare opens nothing
            Touch(Middle(way));
    }

    void BuyChosen()
    {
        Touch(Active<ItemShopItem>().First(offer => offer.Object.GetComponentsInChildren<Sprite>().First().SpriteName == "row chosen").Object.GetComponentsInChildren<PriceButton>().First());
        if (Windows.IsShowMessageBox(eMessageBoxType.NeedAssetQuestion))
            Press("구입");    // for jewels it is asked about
    }

    /// <summary>Where a mark has led to the shop's sign.</summary>
    /// <returns>Whether there was any.</returns>
    bool BuyShortMaterials()
    {
        int atFirst = Ownership.ItemVersion;
        if (Windows.GetCurrentMessageBoxObject() is { } window)
            foreach (MaterialCell need in Active<MaterialCell>(window).ToList())
                for (int before = -1; Active<Badge>(need.Object).Any() && Ownership.ItemVersion != before;)    // until it can't be paid any more
                {
                    before = Ownership.ItemVersion;
                    BuyMaterial(need.Object);
                }
        return Ownership.ItemVersion != atFirst;
    }

    /// <summary>A great moment and a battle that begins cover the marks.</summary>
    void WaitForWork()
    {
        while (Windows.IsShowMessageBox(eMessageBoxType.ReinforceProgress) || Active<ContinuityReinforce>().Any(run => run.IsRunning)
            || CelebrationScreen.Instance.IsShow() || GameManager.Instance.IsChangingMode)
            play.Step(Pace);
    }

    void WaitForLadder()
    {
        play.Step(5f);
        while (GameManager.Instance.GetCurrentGameType() != eGameType.Stage)
            play.Step(Pace);
        play.Step(3f);
    }

    void OpenArchivements()
    {
        if (!HudButtons.Any(button => button.Icon?.SpriteName == "trophy"))
            Touch(HudButtons.First(button => button.Icon?.SpriteName == "down"));
        Touch(HudButtons.First(button => button.Icon?.SpriteName == "trophy"));
    }

    /// <summary>The first touch may only choose. What has a price is bought as often as the mark says.</summary>
    /// <returns>The touches that this took.</returns>
    int Follow(Badge mark)
    {
        if (mark.Object.GetComponentInParents<MaterialCell>() is not null)
        {
            BuyShortMaterials();
            return 1;
        }
        Panel marked = mark.Object.Parent!.GetComponentInParents<Panel>()!;
        if (marked.Object.GetComponent<HeldRepeat>() is not null)
        {
            Hold(marked, mark);
            return 1;
        }
        int most = marked.Object.GetComponent<PriceButton>() is null ? 2 : MostTouches, touches = 0;
        for (; touches < most && Marks.Contains(mark); touches++)
            Touch(marked);
        Agree();
        if (ChatManager.Instance.IsShow())
            Leave();
        return touches;
    }

    /// <summary>For as long as it is marked.</summary>
    void Hold(Panel button, Badge mark)
    {
        const float longest = 30f;
        Touch(button);    // its list turns there
        play.World.Pointer.Press(Middle(button));
        for (float held = 0f; held < longest && mark.Object.IsActive; held += QuickPace)
            play.Step(QuickPace);
        play.World.Pointer.Release();
        play.Step(Pace);
    }

    /// <summary>When it is asked about, or has been done by the look alone.</summary>
    void Agree()
    {
        if (Windows.IsShowMessageBox(eMessageBoxType.UpgradeLimitReinforceLevel))
            play.Step(3f);
        else if (!Windows.IsShowMessageBox(eMessageBoxType.SimpleConfirm))
            return;
        Touch(Active<KitButton>(Windows.GetCurrentMessageBoxObject()).Last());
    }

    /// <summary>Until there is nothing left, or no room for it. What is short is bought.</summary>
    bool TakeAll()
    {
        HashSet<KitButton> withoutRoom = [];
        WaitForWork();
        bool hasTaken = BuyShortMaterials();
        while (Active<KitButton>(Windows.GetCurrentMessageBoxObject()).FirstOrDefault(button => IsReward(button) && !withoutRoom.Contains(button)) is { } button)
        {
            string before = TextsAround(button);
            Touch(button);
            if (IsTaken(button) && TextsAround(button) == before)
                withoutRoom.Add(button);
            else
                hasTaken = true;
            WaitForWork();
            BuyShortMaterials();
        }
        return hasTaken;
    }

    static string TextsAround(KitButton button) => string.Join('|', Active<Label>(button.Object.Parent).Select(label => label.Text));

    static ItemInfo? ItemOf(Badge mark) => mark.Object.Parent!.GetComponent<ItemSlot>()?.GetItem();

    void Leave()
    {
        while (WayOut is { } way)
            Touch(way);
    }

    void Press(string caption)
    {
        if (Find(caption) is { } button)
            Touch(button);
    }

    static IEnumerable<KitButton> HudButtons => Active<KitButton>(UIManager.Instance.Object);

    /// <summary>In the window that is open, or anywhere on the screen.</summary>
    static KitButton? Find(string caption) =>
        Active<KitButton>(Windows.GetCurrentMessageBoxObject()).FirstOrDefault(button => button.Caption?.Text == Locale.Text(caption));

    static bool IsReward(KitButton button) => button.IsEnabled && (IsTaken(button) || Windows.IsActiveMessageBox()
        && (Marks.Any() ? Active<Badge>(button.Object).Any() && Says(button, markedWords) : Says(button, deedWords)));

    static bool IsTaken(KitButton button) => Says(button, takeWords);

    static bool Says(KitButton button, string[] words) => button.Caption is { } caption && words.Any(word => Locale.Text(word) == caption.Text);

    /// <summary>"Fortitude Potion [2]"</summary>
    static bool IsPotionToMake(KitButton row) => row.Caption is { } name && name.Text.EndsWith(']') && !name.Text.EndsWith("[0]", StringComparison.Ordinal);
}
