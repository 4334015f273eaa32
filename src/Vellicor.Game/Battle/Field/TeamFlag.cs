using System.Numerics;

namespace Vellicor.Game;

/// <summary>A flag with a player's name above the player's team, in battles of several players. A touch opens the window with the player's data.</summary>
public sealed class TeamFlag : Component, iWindowListener
{
    const float Width = 86f, Height = 48f, IconSize = 30f, NameHeight = 20f;

    /// <summary>The height of the flag above the middle of the team, in field units. It stands above the heads of the upper row.</summary>
    const float HeightAboveTeam = 0.85f;

    UserData userData = null!;

    /// <summary>The middle of the team in field units.</summary>
    Vector2 teamPosition;

    /// <param name="flagIndex">The index of the team, which decides the flag's colour.</param>
    /// <param name="teamPosition">The middle of the team in field units.</param>
    public static TeamFlag Create(UserData userData, int flagIndex, Vector2 teamPosition)
    {
        Panel panel = Kit.Panel(UIManager.Instance.UnitLabelContainer, nameof(TeamFlag), new Rect(0f, 0f, Width, Height));
        TeamFlag flag = panel.Object.AddComponent<TeamFlag>();
        flag.userData = userData;
        flag.teamPosition = teamPosition;

        var iconBox = new Rect((Width - IconSize) / 2f, 0f, IconSize, IconSize);
        Kit.Icon(panel.Object, iconBox, Util.GetAtlas(eAtlasType.UIIcon), $"flag0{flagIndex + 1}");
        var nameBox = new Rect(0f, Height - NameHeight, Width, NameHeight);
        Kit.Label(panel.Object, nameBox, userData.GetNickName(), Theme.Small, TextAlign.Centre).HasMarkup = false;
        panel.Object.AddComponent<Button>().Clicked = flag.OnClick_UserInfo;
        flag.UpdatePosition();
        return flag;
    }

    public void OnClick_UserInfo()
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(this, eWindowType.PlayerProfile, userData.userSaveData.no);
    }

    protected override void OnLateFrame() => UpdatePosition();

    /// <summary>Moves the flag to its team, because the camera may have moved.</summary>
    void UpdatePosition()
    {
        Vector2 canvasPosition = UIManager.Instance.GetMainCamera().ToCanvas(teamPosition with { Y = teamPosition.Y + HeightAboveTeam });
        Object.LocalPosition = new Vector3(canvasPosition.X - Width / 2f, canvasPosition.Y - Height, 0f);
    }
}
