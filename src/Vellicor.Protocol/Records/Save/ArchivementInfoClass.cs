/*
 * Has the same fields as AchievementInfoClass, into which SaveDataClass reads the first list of
 * _archivementData.
 */
namespace Roveru77;

public class ArchivementInfoClass
{
    public int level = 1;
    public long accumulateCount;
}
