using System.Numerics;

namespace Vellicor.Gallery;

/// <summary>Scenes with toasts, tooltips and notices over the main screen.</summary>
static class HintScenes
{
    [Scene("hint toast")]
    static void ShowToast(SceneObject canvas)
    {
        Play.Start();
        Toast.Instance.Show(eToastType.NormalMessage, eToastMessage.FullInventory, 2.3f);
        Toast.Instance.Show(eToastType.EventMessage, "Sandra: [FFDB00]+12[-]", userNo: 7, 2.3f);
    }

    [Scene("hint tooltip left")]
    static void LeftToolTip(SceneObject canvas)
    {
        Play.Start();
        AssetUI.Instance.GetAssetItem(eAssetType.Jewel)!.OnClick_Info();
    }

    [Scene("hint tooltip middle")]
    static void MiddleToolTip(SceneObject canvas)
    {
        Play.Start();
        ToolTip.Instance.Show(UIManager.Instance.stage.Object, Util.GetAssetToolTipString(eAssetType.RebirthPoint));
    }

    [Scene("hint tooltip item")]
    static void ItemToolTip(SceneObject canvas)
    {
        Play.Start();
        ItemInfo sword = ItemData.Instance.GetItem(eItemID.Sword, eItemQuality.S)!;
        sword.socketItem = ItemData.Instance.GetItem(eItemID.EpicJewel0);
        ToolTip.Instance.Show(sword, UIManager.Instance.AlramIcons[eAlramType.Mail].Object, ePosDirection.Auto);
    }

    [Scene("hint tooltip window")]
    static void WindowToolTip(SceneObject canvas)
    {
        Play.Start();
        SkillData skill = DataManager.Instance.userData.userCharacterData.GetCharacterList()[0].GetAllSkillList()[0];
        ToolTip.Instance.ShowWindowToolTip(UIManager.Instance.stage.Object, skill.GetSkillName(), skill.GetToolTipSkillDescription());
    }

    [Scene("hint gains and effects")]
    static void Gains(SceneObject canvas)
    {
        Play.Start();
        GameOption.SetOptionValue(eOptionType.GameFPS, 2);
        AssetUpdateEffectManager gains = AssetUpdateEffectManager.Instance;
        gains.Show(AssetUI.Instance.GetAssetItem(eAssetType.Gold)!.IconObject.Position, eAssetType.Gold, 1500, delayToShow: 0.6f, container: null);
        gains.Show(new Vector2(360f, 300f), eAssetType.Jewel, -300, delayToShow: 0.6f, container: null);
        UIEffectManager.Instance.ShowEffect(eEffectType.LevelUpEffect,
            UIManager.Instance.AlramIcons[eAlramType.Mail].Icon!, playTime: 2f);
    }

    [Scene("notice banner")]
    static void Banner(SceneObject canvas)
    {
        Play.Start();
        SystemMessage.Instance.Show(new SystemNotice(eSystemPopupType.PrepareServerMaintance, StartTime: Util.GetAddTime(5400), FinishTime: Util.GetAddTime(9000)));
        Toast.Instance.Show(eToastType.EventMessage, "Sandra: [FFDB00]+12[-]", userNo: 7, 2.3f);
    }

    [Scene("notice maintenance")]
    static void Maintenance(SceneObject canvas) => Popup(new SystemNotice(eSystemPopupType.ServerMaintance, FinishTime: Util.GetAddTime(5400)));

    [Scene("notice update")]
    static void Update(SceneObject canvas)
    {
        Global.LATEST_VERSION = new(Global.CLIENT_VERSION.buildVersion + 1, 0, 0);
        Popup(new SystemNotice(eSystemPopupType.MustUpdate));
    }

    [Scene("notice queue")]
    static void Queue(SceneObject canvas) => Popup(new SystemNotice(eSystemPopupType.StandbyConnect));

    static void Popup(SystemNotice notice)
    {
        Play.Start();
        SystemPopupManager.Instance.ShowPopup(notice);
    }
}
