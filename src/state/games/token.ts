import {getMirvakApiClient} from '@/lib/api/mirvak/client'

/** What every game's socket waits for. It goes when the account is left. */
export const useGameToken = (): string | undefined =>
  getMirvakApiClient().jwtToken.useValue() ?? undefined
