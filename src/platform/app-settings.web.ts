import {preview} from './preview'

export const openAppSettings = async () => void preview.opened.push('app-settings:')
