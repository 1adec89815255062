/*
 * Builds the paths of pictures and sounds from the values in the rows and passes each to Refer,
 * together with the row that needs it. Devices and ingredients share ReferToLooks, since both have
 * one picture per upgrade level. Changing how a path is put together elsewhere means changing it
 * here as well.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Engine.Audio;
using Harborbite.Engine.Drawing;

namespace Harborbite.Content.Tables.Checks;

/// <summary>The pictures and sounds whose paths the game builds from a row exist.</summary>
public sealed class CheckPicturesAndSounds : TableCheck
{
    protected override void Check()
    {
        foreach (var item in Rows<BoosterInfo>())
            Refer(Sprite.Kind, Common.PropItemIconPath + item.useImg, item);
        foreach (var head in Rows<HeadImageInfo>())
            Refer(Sprite.Kind, Common.PersonalPhotoPath + head.route, head);
        // The useImg of a task is taken as the whole path, with no folder before it, and an empty
        // one means no picture.
        foreach (var task in Rows<DailyTaskInfo>().Where(task => task.useImg != ""))
            Refer(Sprite.Kind, task.useImg, task);
        foreach (var task in Rows<ActivityTaskInfo>().Where(task => task.useImg != ""))
            Refer(Sprite.Kind, task.useImg, task);
        foreach (var device in Rows<MachineInfo>())
            ReferToLooks(MachineInfoTable.PictureFolder, device);
        foreach (var ingredient in Rows<IngredientInfo>())
            ReferToLooks(IngredientInfoTable.PictureFolder, ingredient);
        foreach (var voice in Rows<CustomerSoundInfo>())
        {
            string?[] clips = [voice.enterScene, voice.satisfyingDishes, voice.getAngryLeave];
            // A voice may lack some of its clips: null and empty names are skipped, and the others
            // take the place of {0} in the path.
            foreach (var clip in clips.Where(clip => clip is not (null or "")))
                Refer(SoundClip.Kind, CustomerSoundInfoTable.path.Replace("{0}", clip), voice);
        }
    }

    /// <summary>The picture for the upgrade panel may be missing: the panel then shows this one.</summary>
    private void ReferToLooks(string folder, IUpgradeInfo row)
    {
        // Levels count from 1 and include the highest: a useImg of oven asks for oven1, oven2 and
        // so on.
        for (var level = 1; level <= Common.MaxVaildDeviceLv; level++)
            Refer(Sprite.Kind, folder + row.useImg + level, row);
    }
}
