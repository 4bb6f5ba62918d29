import {useLingui} from '@lingui/react/macro'

/** The question to whoever leaves before the answer has come: what was sent can't be taken back any more. */
export function useWhileSaving() {
  const {t} = useLingui()
  return {
    title: t`Leave already?`,
    message: t`Your changes are still being saved. If that fails, they will be lost.`,
    stay: t`Wait`,
    leave: t`Leave`,
  }
}
