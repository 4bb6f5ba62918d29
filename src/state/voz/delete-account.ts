/*
 * Puts two questions to the player, sends the deletion, and reports how it went in a last notice.
 * Nothing is sent unless both questions are answered with yes. If the request fails, the HTTP
 * status found in the error decides both the words of that notice and whether the phone forgets
 * the account.
 */
import {msg} from '@lingui/core/macro'
import {MirvakApiError} from '@/lib/api/mirvak/client'
import {deleteAccount} from '@/lib/api/mirvak/users'
import {messageOf} from '@/lib/errors/log'
import type {Translate} from '@/lib/voz/words/call'
import {logger} from '@/logger'
import {showNotice} from '@/state/shell/notices'

const GONE = 410
const NOT_SIGNED_IN = 401

/** Asks twice whether it is meant, and deletes the account then. The phone forgets it with that. */
export async function askToDeleteAccount(translate: Translate, forget: () => void) {
  if (!(await isSure(translate))) return
  const tell = (line: string) =>
    void showNotice({
      title: translate(msg`Your account`),
      body: line,
      actions: [{key: 'ok', label: translate(msg`OK`), tone: 'strong'}],
    })
  try {
    await deleteAccount()
    // Comes after the await: a request that fails skips it, so the sign-in is still there for
    // another try.
    forget()
    tell(translate(msg`Your account is deleted.`))
  } catch (error) {
    const status = statusOf(error)
    logger.error('Dud: the account was not deleted', {error: messageOf(error), status})
    // With 410 there is no account left to stay signed in to. A 401 or a failed connection leaves
    // the phone as it is.
    if (status === GONE) forget()
    tell(
      translate(
        status === GONE
          ? msg`This account was deleted before. You are signed out.`
          : status === NOT_SIGNED_IN
            ? msg`Your sign-in has expired. Sign out, sign in again, and then delete the account.`
            : msg`Your account could not be deleted. Please try again.`,
      ),
    )
  }
}

async function isSure(translate: Translate): Promise<boolean> {
  // Goes round again only when the second notice is answered with 'back', which shows the first
  // one again.
  while (true) {
    const first = await showNotice({
      title: translate(msg`Delete your account?`),
      body: [
        translate(msg`Your profile, your record at the tables and your friends will be gone.`),
        translate(
          msg`So will what you have in Mirvak with the same account, such as your shop. What you wrote to others, bought or sold stays with them.`,
        ),
        translate(msg`The matches saved on this phone stay.`),
      ],
      actions: [
        {
          key: 'delete',
          label: translate(msg`Delete`),
          tone: 'strong',
          hint: translate(msg`Asks once more`),
        },
        {key: 'cancel', label: translate(msg`Cancel`)},
      ],
    })
    // Whatever is not 'delete' counts as no.
    if (first !== 'delete') return false
    const second = await showNotice({
      title: translate(msg`Are you sure?`),
      body: translate(msg`Nobody can bring it back, not even us.`),
      actions: [
        {key: 'confirm', label: translate(msg`Delete for good`), tone: 'strong'},
        {key: 'back', label: translate(msg`Back`)},
      ],
    })
    if (second !== 'back') return second === 'confirm'
  }
}

/**
 * Gives undefined for an error without a status, which leads to the general "try again" text.
 */
function statusOf(error: unknown): number | undefined {
  if (error instanceof MirvakApiError) return error.status
  // The `{}` lets a thrown null or undefined be taken apart too. The error's own status goes
  // before the one in its response.
  const {status, response} = (error ?? {}) as {status?: number; response?: {status?: number}}
  return status ?? response?.status
}
