import {useLingui} from '@lingui/react/macro'
import * as Toast from '@/components/Toast'
import {logger} from '@/logger'
import {addFilm} from '@/state/composer/films'
import {useAgent} from '@/state/session'

/** Gives the function that puts a film into a post that is being written. */
export function useAddFilm(at: string) {
  const {t} = useLingui()
  const agent = useAgent()
  return async (postId: string, film: Parameters<typeof addFilm>[1]) => {
    try {
      await addFilm({at, postId}, film, agent)
    } catch (error) {
      logger.error('composer: a film could not be read', {safeMessage: error})
      Toast.show(t`That video can’t be opened`, {type: 'error'})
    }
  }
}
