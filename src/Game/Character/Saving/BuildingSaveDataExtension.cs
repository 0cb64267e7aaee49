namespace Vantrel.Game.Character;

/// <summary>Copying and serialization shared by building entities and their records.</summary>
public static partial class BuildingSaveDataExtension
{
    private static readonly Type ClassType = typeof(BuildingSaveDataExtension);

    public static T CloneTo<T>(this IBuildingSaveData from, T to) where T : IBuildingSaveData
    {
        to.Id = from.Id;
        to.ParentId = from.ParentId;
        to.EntityId = from.EntityId;
        to.CurrentHp = from.CurrentHp;
        to.RemainsLifeTime = from.RemainsLifeTime;
        to.IsLocked = from.IsLocked;
        to.LockPassword = from.LockPassword;
        to.CreatorId = from.CreatorId;
        to.CreatorName = from.CreatorName;
        to.ExtraData = from.ExtraData;
        to.Position = from.Position;
        to.Rotation = from.Rotation;
        DevExtUtils.InvokeStaticDevExtMethods(ClassType, "CloneTo", from, to);
        return to;
    }

    public static void SerializeBuildingSaveData(this IBuildingSaveData building, ByteWriter writer)
    {
        writer.Text(building.Id);
        writer.Text(building.ParentId);
        writer.Int32(building.EntityId);
        writer.Int32(building.CurrentHp);
        writer.Single(building.RemainsLifeTime);
        writer.Bool(building.IsLocked);
        writer.Text(building.LockPassword);
        writer.Vector3(building.Position);
        writer.Vector3(MathEx.ToEuler(building.Rotation));
        writer.Text(building.CreatorId);
        writer.Text(building.CreatorName);
        writer.Text(building.ExtraData);
        DevExtUtils.InvokeStaticDevExtMethods(ClassType, "SerializeBuildingSaveData", building, writer);
    }

    public static T DeserializeBuildingSaveData<T>(this T building, ByteReader reader) where T : IBuildingSaveData
    {
        building.Id = reader.Text();
        building.ParentId = reader.Text();
        building.EntityId = reader.Int32();
        building.CurrentHp = reader.Int32();
        building.RemainsLifeTime = reader.Single();
        building.IsLocked = reader.Bool();
        building.LockPassword = reader.Text();
        building.Position = reader.Vector3();
        building.Rotation = MathEx.Euler(reader.Vector3());
        building.CreatorId = reader.Text();
        building.CreatorName = reader.Text();
        building.ExtraData = reader.Text();
        DevExtUtils.InvokeStaticDevExtMethods(ClassType, "DeserializeBuildingSaveData", building, reader);
        return building;
    }
}
