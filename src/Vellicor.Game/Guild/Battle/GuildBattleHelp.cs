/*
 * Shows one text of a fixed list at a time: Build wires the pager's steps to ShowPage, which
 * stores the new index and redraws text and pager, and Show goes back to the first page.
 */
namespace Vellicor.Game;

/// <summary>The window that explains in several pages how a guild prepares for its battles.</summary>
public sealed class GuildBattleHelp : Component, iShow
{
    const float TextHeight = 300f;

    static readonly string[] pages =
    [
        "내 대표 영웅 설정/r/n/r/n길드전을 위해 내가 보유한 영웅 또는 길드에서 필요한 영웅을 대표 영웅으로 설정해보세요. 대표 영웅은 길드의 '{0}' 탭에서 변경할 수 있습니다.",
        "길드 기본 방어 진형 설정\r\n\r\n길드 마스터만 저장 가능하며, 다른 길드가 공격 시 설정한 방어 진형으로 방어를 하게 됩니다. 반드시 길드 진형을 설정하시길 바랍니다.",
        "방어 성공\r\n\r\n방어 진형이 다른 길드의 공격을 막아낼 때마다 대표 영웅전 점수가 올라갑니다. 막지 못해도 잃는 것은 없습니다.",
    ];

    Label message = null!;    // assigned by Build
    Pager pager = null!;

    int pageIndex;

    [Window(eWindowType.GuildBattleHelp)]
    static SceneObject Build() => Kit.Window<GuildBattleHelp>("길드전", (window, body) =>
    {
        window.message = Kit.Label(body.Object, body.ReserveBox(TextHeight), "", Theme.Body, TextAlign.Centre, TextFit.Wrap);
        window.pager = Kit.Pager(body.Object, body.ReserveBox(Pager.Height), step => window.ShowPage(window.pageIndex + step));
        body.MainButton("확인", WindowManager.Instance.OnClick_Confirm);
    });

    public void Show() => ShowPage(0);

    void ShowPage(int index)
    {
        pageIndex = index;
        // The tab's name is passed for every page, though only the first text has a {0} for it.
        string tabWithChampion = WorldMapGuild.GetTabName(eGuildMenu.Main);
        message.Text = Locale.Text(pages[index], tabWithChampion);
        // The pager gets a page number counted from 1, so index 0 is passed as 1 of 3.
        pager.Show(index + 1, pages.Length);
    }
}
