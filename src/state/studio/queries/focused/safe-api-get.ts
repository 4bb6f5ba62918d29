import {isRecord} from '@/base/values'
import {getMirvakApiClient, MirvakApiError, unwrap} from '@/lib/api/mirvak/client'

/** Asks for something that not everybody has: where it is missing, the fallback stands for it. */
export const safeApiGet =
  <Reply extends object | null>(path: string, fallback: Reply) =>
  async (): Promise<Reply> => {
    try {
      const data: unknown = unwrap(await getMirvakApiClient().get(path))
      return isRecord(data) ? (data as Reply) : fallback
    } catch (error) {
      if (error instanceof MirvakApiError && error.status === 404) return fallback
      throw error
    }
  }
