using System.Numerics;

namespace Vellicor.Game;

/// <summary>Stands over the heroes of another player who fights on the same side. A touch shows who it is.</summary>
public sealed class TeamFlag : Component, iMessageBox
{
    const float Width = 86f, Height = 48f, IconSize = 30f, NameHeight = 20f;

    /// <summary>From the middle of the team to the heads of its upper row, in units of the field.</summary>
    const float HeadsAbove = 0.85f;

    UserData userData = null!;
    Vector2 place;

    /// <param name="flagIndex">The group, from 0 on: each has a colour of its own.</param>
    /// <param name="place">In the field.</param>
    public static TeamFlag Create(UserData userData, int flagIndex, Vector2 place)
    {
        Panel panel = Kit.Panel(UIManager.Instance.battleUI_UnitContainer, nameof(TeamFlag), new Rect(0f, 0f, Width, Height));
        TeamFlag flag = panel.Object.AddComponent<TeamFlag>();
        (flag.userData, flag.place) = (userData, place);
        Kit.Icon(panel.Object, new Rect((Width - IconSize) / 2f, 0f, IconSize, IconSize), Util.GetAtlas(eAtlasType.UIIcon), $"flag0{flagIndex + 1}");
        Kit.Label(panel.Object, new Rect(0f, Height - NameHeight, Width, NameHeight), userData.GetNickName(), Theme.Small, TextAlign.Centre).HasMarkup = false;
        panel.Object.AddComponent<Button>().Clicked = flag.OnClick_UesrInfo;
        flag.Follow();
        return flag;
    }

    public void OnClick_UesrInfo()
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, eMessageBoxType.ShowUserInfo, userData.userSaveData.no);
    }

    /// <summary>The camera may have moved.</summary>
    protected override void OnLateFrame() => Follow();

    void Follow()
    {
        Vector2 canvas = UIManager.Instance.GetMainCamera().ToCanvas(place with { Y = place.Y + HeadsAbove });
        Object.LocalPosition = new Vector3(canvas.X - Width / 2f, canvas.Y - Height, 0f);
    }
}
