using System.Numerics;

namespace Vellicor.Gallery;

/// <summary>Scenes with toasts, tooltips and notices over the main screen.</summary>
static class HintScenes
{
    /// <summary>Seconds for which a toast is shown.</summary>
    const float ToastTime = 2.3f;

    const int Minute = 60;

    static KitButton MailButton => UIManager.Instance.MarkedButtons[eMarkedButton.Mail];

    /// <summary>A long message above the battle, which says that the bag is full, and news about another player in the line below.</summary>
    [Scene("hint toast")]
    static void ToastAndNews(SceneObject canvas)
    {
        ExampleGame.Start();
        ItemInfo staff = ItemData.Instance.GetItem(eItemID.Staff, eItemQuality.C)!;
        InventoryManager.Instance.AddItem(staff, InventoryManager.Instance.GetEmptySlotCount() + 1);
        ShowNewsOfOtherPlayer();
    }

    [Scene("hint tooltip left")]
    static void ToolTipAtLeftEdge(SceneObject canvas)
    {
        ExampleGame.Start();
        AssetUI.Instance.FindCounter(eAssetType.Jewel)!.OnClick_Counter();
    }

    [Scene("hint tooltip middle")]
    static void ToolTipInMiddle(SceneObject canvas)
    {
        ExampleGame.Start();
        ToolTip.Instance.Show(UIManager.Instance.StageLabel.Object, Util.GetAssetTooltip(eAssetType.RebirthPoint));
    }

    /// <summary>The tooltip of a sword with a jewel in its socket.</summary>
    [Scene("hint tooltip item")]
    static void ItemToolTip(SceneObject canvas)
    {
        ExampleGame.Start();
        ItemInfo sword = ItemData.Instance.GetItem(eItemID.Sword, eItemQuality.S)!;
        sword.socketItem = ItemData.Instance.GetItem(eItemID.EpicJewel0);
        ToolTip.Instance.Show(sword, MailButton.Object, ePosDirection.Auto);
    }

    /// <summary>A tooltip with a title and a longer text, here for a hero's skill.</summary>
    [Scene("hint tooltip window")]
    static void SkillToolTip(SceneObject canvas)
    {
        ExampleGame.Start();
        Hero hero = DataManager.Instance.userData.heroData.GetHeroList()[0];
        SkillData skill = hero.GetAllSkills()[0];
        ToolTip.Instance.ShowWindowToolTip(UIManager.Instance.StageLabel.Object, skill.GetSkillName(), skill.GetToolTipSkillDescription());
    }

    /// <summary>Amounts of gold and jewels that fly up when the player gets or pays them, and the effect of a level-up on a button.</summary>
    [Scene("hint gains and effects")]
    static void GainsAndEffects(SceneObject canvas)
    {
        const int highFrameRate = 2;    // With a lower one, no amounts fly up.
        const float delay = 0.6f;
        ExampleGame.Start();
        GameOption.SetOptionValue(eOptionType.GameFPS, highFrameRate);

        Vector2 goldCounter = AssetUI.Instance.FindCounter(eAssetType.Gold)!.IconObject.Position;
        var middleOfBattle = new Vector2(360f, 300f);
        AssetUpdateEffectManager gains = AssetUpdateEffectManager.Instance;
        gains.Show(goldCounter, eAssetType.Gold, 1500, delay, container: null);
        gains.Show(middleOfBattle, eAssetType.Jewel, -300, delay, container: null);
        UIEffectManager.Instance.ShowEffect(eEffectType.LevelUpEffect, MailButton.Icon!, playTime: 2f);
    }

    /// <summary>The line that announces a maintenance, below news about another player.</summary>
    [Scene("notice banner")]
    static void MaintenanceLine(SceneObject canvas)
    {
        ExampleGame.Start();
        SystemMessage.Instance.Show(new SystemNotice(eSystemPopupType.PrepareServerMaintance)
        {
            StartTime = Util.GetAddTime(90 * Minute),
            FinishTime = Util.GetAddTime(150 * Minute),
        });
        ShowNewsOfOtherPlayer();
    }

    [Scene("notice maintenance")]
    static void Maintenance(SceneObject canvas) =>
        OpenPopup(new SystemNotice(eSystemPopupType.ServerMaintance) { FinishTime = Util.GetAddTime(90 * Minute) });

    [Scene("notice update")]
    static void RequiredUpdate(SceneObject canvas)
    {
        int nextVersion = Global.CLIENT_VERSION.buildVersion + 1;
        Global.LATEST_VERSION = new(nextVersion, 0, 0);
        OpenPopup(new SystemNotice(eSystemPopupType.MustUpdate));
    }

    /// <summary>The server is full, and the player waits in a queue.</summary>
    [Scene("notice queue")]
    static void Queue(SceneObject canvas) => OpenPopup(new SystemNotice(eSystemPopupType.StandbyConnect));

    static void ShowNewsOfOtherPlayer() => Toast.Instance.Show(eToastType.EventMessage, "Sandra: [FFDB00]+12[-]", userNo: 7, ToastTime);

    static void OpenPopup(SystemNotice notice)
    {
        ExampleGame.Start();
        SystemPopupManager.Instance.ShowPopup(notice);
    }
}
