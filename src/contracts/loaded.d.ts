// What the contracts add to must be part of every type check, also of a folder that imports neither.
/* eslint-disable @typescript-eslint/triple-slash-reference -- an import would turn the direction of the layers */
/// <reference path="../common/dispatch.ts" />
/// <reference path="../common/bus.ts" />
