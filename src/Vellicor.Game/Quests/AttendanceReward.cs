/*
 * A singleton component whose CheckAttendance returns without doing anything.
 */
namespace Vellicor.Game;

[NotYet]
public sealed class AttendanceReward : SingletonMono_Destroyable<AttendanceReward>
{
    public void CheckAttendance() { }
}
