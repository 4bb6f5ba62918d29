/** Each is one of the app's own files. */
export const WIN_MUSIC: number = require('../../../../assets/sounds/sig/win-music.m4a')
export const STING: number = require('../../../../assets/sounds/sig/sting.m4a')
export const DRUM: number = require('../../../../assets/sounds/sig/drum.m4a')
