using static Vellicor.Protocol.eItemID;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game;

/// <summary>The artifact tab: a row for each place, with the artifact that works there.</summary>
public sealed partial class ArtifactUI : SingletonMono_Destroyable<ArtifactUI>, iMenu, iMessageBox
{
    const float Left = 10f, Width = 700f;

    readonly List<ArtifactItem> artifactList = [];
    ListPanel list = null!;    // bound by Build
    KitButton myArtifactFrame = null!, artifactShopFrame = null!;
    PriceButton expandButton = null!;

    static UserData Player => DataManager.Instance.userData;
    static UserArtifactData Artifacts => Player.userArtifactData;

    [Menu(eMainManu.Artifact)]
    static SceneObject Build()
    {
        const float top = 580f, height = 60f, third = (Width - 2f * 8f) / 3f;
        var root = new SceneObject(nameof(ArtifactUI));
        ArtifactUI screen = root.AddComponent<ArtifactUI>();
        screen.myArtifactFrame = Kit.Button(root, new Rect(Left, top, third, height), "내 유물 목록", screen.OnClick_ShowMyArtifactList);
        screen.artifactShopFrame = Kit.Button(root, new Rect(Left + third + 8f, top, third, height), "유물 상점", screen.OnClick_ArtifactShop);
        screen.myArtifactFrame.MarkWhile(() => ArtifactToPlace is not null);
        screen.artifactShopFrame.MarkWhile(() => ArtifactToBuy is not null);
        screen.expandButton = Kit.PriceButton(root, new Rect(Left + 2f * (third + 8f), top, third, height), "유물 슬롯 확장", eAssetType.Jewel, 0, screen.OnClick_AddSlot);
        screen.list = Kit.List(root, new Rect(Left, 650f, Width, 522f), new(Width, ArtifactItem.Pitch), hasWell: false);
        return root;
    }

    /// <summary>What a smaller screen of slots can't hold works no more.</summary>
    public void Init()
    {
        foreach (UserArtifactInfo artifact in Artifacts.GetAllocatedArtifactList().Skip(Player.GetArtifactSlotCount()))
            artifact.SetAllocated(false);
    }

    public void Show(bool reload)
    {
        AssetUI.Instance.ClearAddedAsset();
        AssetUI.Instance.AddAsset([.. new[] { StrangeEgg, DragonTeeth, EvilEssence }.Select(id => ItemData.Instance.GetItem(id, eItemQuality.B)!)]);
        UpdateItem();
        ShowQuestArrow();
    }

    public void Hide() { }

    /// <summary>
    /// Artifacts have been bought, placed or raised. Each stays in its place while the game runs; one that has none yet takes the first that is free.
    /// </summary>
    public void UpdateItem()
    {
        while (artifactList.Count < Player.GetArtifactSlotCount())
            artifactList.Add(ArtifactItem.Build(list.Content, Width, this));
        List<UserArtifactInfo> placed = Artifacts.GetAllocatedArtifactList();
        Queue<UserArtifactInfo> arriving = new(placed.Except(artifactList.Select(slot => slot.artifact)).OfType<UserArtifactInfo>());
        foreach (ArtifactItem slot in artifactList)
            slot.SetItem(slot.artifact is { } own && placed.Contains(own) ? own : arriving.TryDequeue(out UserArtifactInfo? next) ? next : null);
        list.Reposition();
        expandButton.Object.SetActive(Player.GetArtifactSlotCount() < CommonDefinition.MAX_ARTIFACT_ROW_COUNT);
        expandButton.ShowPrice(eAssetType.Jewel, Player.GetAmountForExpandArtifactSlot());
        HeroUI.Instance.UpdateHeroBook();
    }

    /// <summary>Whoever owns all artifacts has nothing to buy any more.</summary>
    public void ShowQuestArrow()
    {
        if (!Object.IsActive)
            return;
        if (Artifacts.GetUnPurchasedArtifactList().Count == 0)
            MissionManager.Instance.CompleteIfCurrent(eMissionID.ArtifactPurchase);
        switch (MissionManager.Instance.GetCurrentMissionID())
        {
            case eMissionID.ArtifactPurchase: SelectArrow.Instance.DoShow(artifactShopFrame.Object); break;
            case eMissionID.ArtifactAllocate: SelectArrow.Instance.DoShow(myArtifactFrame.Object); break;
        }
    }

    /// <summary>Back from a window.</summary>
    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window)
    {
        UpdateItem();
        ShowQuestArrow();
    }

    /// <param name="slot">Where the chosen one goes; null for the first free place.</param>
    internal void ShowArtifactChoice(ArtifactItem? slot)
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, Kind.MyArtifactList, slot);
    }

    /// <summary>
    /// Hero levels that only the hero's book allows go with it, so the player is asked first. Who stands in another formation loses them when
    /// that is used again.
    /// </summary>
    internal static void RemoveFromSlot(UserArtifactInfo artifact, Action taken)
    {
        const int limit = CommonDefinition.MAX_BASE_SILVER_LEVEL_UP;
        int highest = artifact.artifactType == eArtifactType.HerosBook
            ? Player.userCharacterData.GetAllPurchasedCharacterList(sort: false).Select(hero => hero.level).DefaultIfEmpty().Max()
            : 0;
        if (highest > limit)
            Question.Ask($"{artifact.GetDescript()}\r\n\r\n{Locale.Text("함께 사라집니다: {0}", $"{Phrase.ShortLevel(highest)} → {Phrase.ShortLevel(limit)}")}", Take);
        else
            Take();

        void Take()
        {
            artifact.SetAllocated(false);
            taken();
        }
    }

    void OnClick_ShowMyArtifactList() => ShowArtifactChoice(slot: null);

    void OnClick_ArtifactShop()
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, Kind.ArtifactShop);
    }

    void OnClick_AddSlot()
    {
        SoundManager.PlayButtonClick();
        Payment.AskToBuy(this, eAssetType.Jewel, Player.GetAmountForExpandArtifactSlot(), "유물 슬롯 확장", "유물 슬롯을 1칸 확장할까요?", "슬롯 확장", Player.IncreaseArtifactRowCount);
    }
}
