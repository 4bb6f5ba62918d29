import {useLingui} from '@lingui/react/macro'

/** What people are told of age assurance, wherever they meet it. */
export function useAgeAssuranceCopy() {
  const {t} = useLingui()
  return {
    notice: t`Where you are, the network asks people to confirm their age. Until you do, some things stay hidden.`,
    banner: t`Some things stay hidden until your age is confirmed.`,
    chatsInfoText: t`Where you are, messages open once your age is confirmed. Nothing that was sent to you is lost.`,
  }
}
