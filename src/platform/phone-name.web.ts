import {preview} from './preview'

export const phoneName = (): string | undefined => preview.deviceName
