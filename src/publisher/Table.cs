// Values by name: the body of a request, the details of a line of the log.
global using Table = System.Collections.Generic.Dictionary<string, object?>;
