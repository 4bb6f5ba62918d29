import type {ApplicationInfo} from './application'

export const application: ApplicationInfo = {version: '1.0.0', buildNumber: '1'}

export const getAndroidId = (): string | undefined => undefined
