using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace korvo.BaseLogic;

/// <summary>Refuses "$ref". We write none, and with them a text could make a record that contains itself.</summary>
sealed class NoReferences : IReferenceResolver
{
    public object ResolveReference(object context, string reference) => throw new JsonSerializationException("References are not read");
    public string GetReference(object context, object value) => throw new JsonSerializationException("References are not written");
    public bool IsReferenced(object context, object value) => false;
    public void AddReference(object context, string reference, object value) { }
}
