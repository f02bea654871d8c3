layout(location = 0) in vec3 position;
layout(location = 1) in vec4 normal;
layout(location = 2) in vec4 colour;
layout(location = 3) in vec2 coordinate;
layout(location = 4) in vec4 placeX;
layout(location = 5) in vec4 placeY;
layout(location = 6) in vec4 placeZ;
layout(location = 7) in vec4 tint;
layout(location = 8) in vec4 paint;
layout(location = 9) in vec4 glow;

uniform mat4 toPicture;
uniform mat4 toShadow;
uniform float mapPoint;
uniform vec3 eye;
uniform vec3 sunDirection;
uniform vec3 sunColour;
uniform vec3 skyColour;
uniform vec3 groundColour;
uniform vec3 fogColour;
uniform vec2 fogRange;
uniform float clouds;
uniform float time;
uniform vec3 wind;
uniform float gust;

// The light is worked out at the corners, up to the colours as the screen shows them: one in the sun, one in the shadow. A point
// of the picture only asks how much of the sun reaches it, so that machines without a graphics card keep up.
out vec4 inSun;
out vec3 inShade;
out vec3 shadowPlace;
out vec2 texturePlace;
out vec3 place;
#ifdef MIRROR
out vec4 seen;
#endif

// Close to a power of 2.2, which takes a machine without a graphics card far longer.
vec3 toLight(vec3 seen) { return seen * (seen * (seen * 0.305306 + 0.682171) + 0.012523); }

// Bright light doesn't burn out; colours and depths are a little fuller than real ones.
vec3 toScreen(vec3 light)
{
    vec3 root = sqrt(1.0 - exp(-1.75 * light));
    vec3 fourth = sqrt(root);
    // As close to a power of 1 / 2.2.
    vec3 seen = 0.585122 * root + 0.783140 * fourth - 0.368263 * sqrt(fourth);
    seen = mix(seen, seen * seen * (3.0 - 2.0 * seen), 0.35);
    return max(mix(vec3(dot(seen, vec3(0.30, 0.59, 0.11))), seen, 1.18), 0.0);
}

// How much of the sun small clouds leave to this place. They drift over the land with the wind.
float underClouds()
{
    if (clouds == 0.0)
        return 1.0;
    vec2 spot = place.xz - sunDirection.xz * (place.y / sunDirection.y) + time * vec2(1.5, 0.7);
    float cover = sin(spot.x * 0.047 + 1.3 * sin(spot.y * 0.031)) + sin(spot.y * 0.055 + 1.2 * sin(spot.x * 0.027) + 2.0);
    return 1.0 - clouds * smoothstep(0.35, 1.1, cover);
}

void main()
{
    vec4 local = vec4(position, 1.0);
    place = vec3(dot(placeX, local), dot(placeY, local), dot(placeZ, local));
    vec3 calm = place;
#if defined(LIT) && !defined(TEXTURED)
    // All plants bend in a gust, and each a little in its own time.
    place += wind * coordinate.x * (gust + 0.4 * sin(time * 1.9 + place.x * 0.4 + place.z * 0.3));
#endif
    gl_Position = toPicture * vec4(place, 1.0);
    texturePlace = coordinate;
#ifdef MIRROR
    seen = gl_Position;
#endif

#ifdef PAINTED
    // What the side's colour washes over is greyed first. Dark steel, white signs, skin and wood keep their own; paint doesn't.
    float grey = dot(colour.rgb, vec3(0.30, 0.59, 0.11));
    float wash = (1.0 - paint.a) * max(step(colour.a, 0.9), smoothstep(0.13, 0.27, grey) * (1.0 - smoothstep(0.72, 0.88, grey))
        * step(colour.r, colour.g * 1.22));
    // Otherwise red on pale steel would be pink.
    wash = min(wash * (1.0 + 0.45 * smoothstep(0.42, 0.7, grey)), 1.0);
    vec3 own = mix(mix(colour.rgb, vec3(grey) * 0.9, min(wash * 1.4, 1.0)), paint.rgb, wash);
    vec3 surface = (colour.a < 0.5 ? paint.rgb : own) * tint.rgb;
    float opacity = tint.a;
#else
    vec3 surface = colour.rgb * tint.rgb;
    float opacity = colour.a * tint.a;
#endif

#ifdef LIT
    vec3 facing = normalize(vec3(dot(placeX.xyz, normal.xyz), dot(placeY.xyz, normal.xyz), dot(placeZ.xyz, normal.xyz)));
    vec3 light = toLight(surface);
    vec3 around = mix(groundColour, skyColour, facing.y * 0.5 + 0.5);
#if defined(NIGHT) && !defined(TEXTURED)
    around += vec3(2.3, 1.25, 0.42) * coordinate.y;
#endif
    float sun = max(dot(facing, sunDirection), 0.0) * underClouds();
    inShade = toScreen(light * around);
    inSun = vec4(toScreen(light * (around + sunColour * sun)), opacity);
    // A step out of the surface, so that it does not shade itself. The wind moves no shadows.
    shadowPlace = (toShadow * vec4(calm + facing * mapPoint * 2.0, 1.0)).xyz;
    shadowPlace.xy = shadowPlace.xy * 0.5 + 0.5;
#else
    inShade = surface;
    inSun = vec4(surface, opacity);
    shadowPlace = vec3(0.0);
#endif

    float fog = clamp((distance(place, eye) - fogRange.x) / (fogRange.y - fogRange.x), 0.0, 1.0);
#ifdef GLOW
    inSun.a *= 1.0 - fog;
#else
    inSun.rgb = mix(inSun.rgb, fogColour, fog) + glow.rgb * glow.a;
    inShade = mix(inShade, fogColour, fog) + glow.rgb * glow.a;
#endif
}
