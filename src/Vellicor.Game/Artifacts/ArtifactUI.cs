using System.Numerics;
using static Vellicor.Protocol.eItemID;
using Kind = Vellicor.Game.eWindowType;

namespace Vellicor.Game;

/// <summary>The artifact tab. It has a row for each slot; an artifact only has an effect while it is in one of them.</summary>
public sealed partial class ArtifactUI : SingletonComponent<ArtifactUI>, iMenu, iWindowListener
{
    const float Width = 700f;

    /// <summary>The rows of the tab, one for each slot. The player can buy more slots.</summary>
    readonly List<ArtifactSlot> slots = [];

    ListPanel list = null!;    // assigned by Build
    KitButton ownedArtifactsButton = null!;
    KitButton shopButton = null!;
    PriceButton expandButton = null!;

    static UserData Player => DataManager.Instance.userData;
    static UserArtifactData Artifacts => Player.userArtifactData;

    [Menu(eMainMenu.Artifact)]
    static SceneObject Build()
    {
        const float left = 10f, gap = 8f;
        const float buttonTop = 580f, buttonHeight = 60f, buttonWidth = (Width - 2f * gap) / 3f;

        var root = new SceneObject(nameof(ArtifactUI));
        ArtifactUI artifactTab = root.AddComponent<ArtifactUI>();
        var firstBox = new Rect(left, buttonTop, buttonWidth, buttonHeight);
        Rect secondBox = firstBox with { X = left + buttonWidth + gap };
        Rect thirdBox = firstBox with { X = left + 2f * (buttonWidth + gap) };
        artifactTab.ownedArtifactsButton = Kit.Button(root, firstBox, "내 유물 목록", artifactTab.OnClick_ShowMyArtifactList);
        artifactTab.ownedArtifactsButton.MarkWhile(() => ArtifactToPlace is not null);
        artifactTab.shopButton = Kit.Button(root, secondBox, "유물 상점", artifactTab.OnClick_ArtifactShop);
        artifactTab.shopButton.MarkWhile(() => ArtifactToBuy is not null);
        artifactTab.expandButton = Kit.PriceButton(root, thirdBox, "유물 슬롯 확장", eAssetType.Jewel, price: 0, artifactTab.OnClick_AddSlot);
        artifactTab.list = Kit.List(root, new Rect(left, 650f, Width, 522f), new Vector2(Width, ArtifactSlot.Pitch), hasBackground: false);
        return root;
    }

    /// <summary>Called when the game starts. If a save has more artifacts in use than the player has slots, takes the surplus ones out of use.</summary>
    public void Init()
    {
        foreach (UserArtifactInfo artifact in Artifacts.GetAllocatedArtifactList().Skip(Player.GetArtifactSlotCount()))
            artifact.SetAllocated(false);
    }

    public void Show(bool reload)
    {
        eItemID[] commonMaterials = [StrangeEgg, DragonTeeth, EvilEssence];
        AssetUI.Instance.RemoveAddedCounters();
        AssetUI.Instance.AddCounters([.. commonMaterials.Select(id => ItemData.Instance.GetItem(id, eItemQuality.B)!)]);
        UpdateSlots();
        ShowMissionArrow();
    }

    public void Hide() { }

    /// <summary>
    /// Updates the rows of all slots. Called when artifacts have been bought, put into slots, removed from slots, or raised to a higher level.
    /// </summary>
    public void UpdateSlots()
    {
        while (slots.Count < Player.GetArtifactSlotCount())
            slots.Add(ArtifactSlot.Build(list.Content, Width, this));
        FillSlots();
        list.Reposition();
        expandButton.Object.SetActive(Player.GetArtifactSlotCount() < CommonDefinition.MAX_ARTIFACT_ROW_COUNT);
        expandButton.ShowPrice(eAssetType.Jewel, Player.GetAmountForExpandArtifactSlot());
        HeroUI.Instance.UpdateRows();
    }

    /// <summary>
    /// Puts all artifacts that are in use into the slots. An artifact that already has a slot stays there, and a new one gets the first empty slot. A save
    /// doesn't contain the slot of each artifact, only whether the artifact is in use.
    /// </summary>
    void FillSlots()
    {
        List<UserArtifactInfo> placedArtifacts = Artifacts.GetAllocatedArtifactList();
        List<UserArtifactInfo> newArtifacts = placedArtifacts.FindAll(artifact => !slots.Exists(slot => slot.artifact == artifact));
        var waitingArtifacts = new Queue<UserArtifactInfo>(newArtifacts);
        foreach (ArtifactSlot slot in slots)
        {
            bool keepsArtifact = slot.artifact is not null && placedArtifacts.Contains(slot.artifact);
            if (keepsArtifact)
                slot.UpdateRow();
            else
                slot.SetArtifact(waitingArtifacts.Count > 0 ? waitingArtifacts.Dequeue() : null);
        }
    }

    /// <summary>
    /// Points the arrow at the button that the current mission needs. If the mission is to buy an artifact, but the player already owns all of them, the
    /// mission is completed at once.
    /// </summary>
    public void ShowMissionArrow()
    {
        if (!Object.IsActive)
            return;
        bool ownsAllArtifacts = Artifacts.GetUnPurchasedArtifactList().Count == 0;
        if (ownsAllArtifacts)
            MissionManager.Instance.CompleteIfCurrent(eMissionID.ArtifactPurchase);
        MissionManager.Instance.ShowArrowIfCurrent(eMissionID.ArtifactPurchase, shopButton.Object);
        MissionManager.Instance.ShowArrowIfCurrent(eMissionID.ArtifactAllocate, ownedArtifactsButton.Object);
    }

    /// <summary>Called when a window that was opened here has closed.</summary>
    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window)
    {
        UpdateSlots();
        ShowMissionArrow();
    }

    /// <summary>Opens the window in which the player chooses an artifact for a slot.</summary>
    /// <param name="slot">Null for the first empty slot.</param>
    internal void ShowArtifactChoice(ArtifactSlot? slot)
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(this, Kind.MyArtifactList, slot);
    }

    /// <summary>
    /// Removes an artifact from its slot. If heroes would lose levels by this, the player is asked first. Only the hero's book, which raises the highest level
    /// of heroes, can have this effect.
    /// </summary>
    /// <param name="onRemoved">Called when the artifact has been removed. It isn't called if the player decides against it.</param>
    internal static void RemoveFromSlot(UserArtifactInfo artifact, Action onRemoved)
    {
        const int maxLevelWithoutBook = CommonDefinition.MAX_BASE_SILVER_LEVEL_UP;

        int highestLevel = GetHighestHeroLevel();
        bool heroesLoseLevels = artifact.artifactType == eArtifactType.HerosBook && highestLevel > maxLevelWithoutBook;
        Action removeArtifact = () =>
        {
            artifact.SetAllocated(false);
            onRemoved();
        };

        if (!heroesLoseLevels)
        {
            removeArtifact();
            return;
        }
        string lostLevels = $"{Phrase.ShortLevel(highestLevel)} → {Phrase.ShortLevel(maxLevelWithoutBook)}";
        Question.Ask($"{artifact.GetDescription()}\r\n\r\n{Locale.Text("함께 사라집니다: {0}", lostLevels)}", removeArtifact);
    }

    static int GetHighestHeroLevel()
    {
        List<Hero> ownedHeroes = Player.heroData.GetAllPurchasedHeroList(sort: false);
        return ownedHeroes.Select(hero => hero.level).DefaultIfEmpty().Max();
    }

    void OnClick_ShowMyArtifactList() => ShowArtifactChoice(slot: null);

    void OnClick_ArtifactShop()
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(this, Kind.ArtifactShop);
    }

    void OnClick_AddSlot()
    {
        SoundManager.PlayButtonClick();
        long price = Player.GetAmountForExpandArtifactSlot();
        Payment.AskToBuy(this, eAssetType.Jewel, price, "유물 슬롯 확장", "유물 슬롯을 1칸 확장할까요?", "슬롯 확장", Player.IncreaseArtifactRowCount);
    }
}
