namespace Vantrel.MMO;

/// <summary>Where an app server is.</summary>
public sealed class ResponseAppServerAddressMessage : MMOResponse<ResponseAppServerAddressMessage.Error>
{
    public CentralServerPeerInfo peerInfo;

    public enum Error : byte
    {
        None = 0,
        ServerNotFound = 1,
    }

    protected override void SerializeData(ByteWriter writer) => writer.Value(peerInfo);

    protected override void DeserializeData(ByteReader reader) => peerInfo = reader.Value<CentralServerPeerInfo>();
}
