import * as Application from 'expo-application'

export interface ApplicationInfo {
  /** Absent where no installed package tells it; the build's setting then decides. */
  id?: string
  version: string
  buildNumber: string
}

export const application: ApplicationInfo = {
  id: Application.applicationId ?? undefined,
  version: Application.nativeApplicationVersion ?? '1.0.0',
  buildNumber: Application.nativeBuildVersion ?? '1',
}

/** The phone's own id for this app, where it has one. */
export const getAndroidId = (): string | undefined => Application.getAndroidId() || undefined
