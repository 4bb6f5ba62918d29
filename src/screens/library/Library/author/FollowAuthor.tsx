/*
 * Renders the button that follows an author or, when they are followed already, shows so. Its look
 * comes from the query of followed authors and not from a state of its own, so a press changes it
 * once that query's data changes.
 */
import {useLingui} from '@lingui/react/macro'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {useReading} from '@/components/kit/reading'
import * as Toast from '@/components/Toast'
import {useFollowAuthorMutation, useFollowedAuthorsQuery} from '@/state/library/queries/authors'
import {useRequireAuth} from '@/state/session'

export function FollowAuthor({slug}: {slug: string}) {
  const {t} = useLingui()
  const {selfStart} = useReading()
  const requireAuth = useRequireAuth()
  const {data, isLoading} = useFollowedAuthorsQuery()
  const {mutateAsync} = useFollowAuthorMutation()
  // Without data this is false, so the button reads "Follow", but it stays disabled during
  // loading. A press sends the slug alone in either state, and a failure ends in a toast.
  const isFollowed = data?.some(author => author.slug === slug) ?? false
  const label = isFollowed ? t`Following` : t`Follow`
  return (
    <Button
      testID="followAuthor"
      label={label}
      aria-selected={isFollowed}
      color={isFollowed ? 'secondary' : 'primary'}
      size="small"
      disabled={isLoading}
      style={selfStart}
      onPress={() =>
        requireAuth(() => void mutateAsync(slug).catch(failure => Toast.showError(failure)))
      }
    >
      {!isFollowed && <ButtonIcon icon={Plus} position="left" />}
      <ButtonText>{label}</ButtonText>
    </Button>
  )
}
