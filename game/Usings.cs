global using Varnok.Common;
global using Varnok.Model;
global using Varnok.Protocol;
