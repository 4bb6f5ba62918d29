/*
 * Opens nothing; it leaves 'notifications:' in preview.opened as a trace.
 */
import {preview} from './preview'

export const openNotificationSettings = async () => void preview.opened.push('notifications:')
