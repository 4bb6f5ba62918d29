import {useLingui} from '@lingui/react/macro'
import {BookmarkDeleteLarge} from '@/components/icons/BookmarkDeleteLarge'
import {Empty} from '@/components/notes/Empty'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

export function BookmarksEmpty() {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  return (
    <Empty
      icon={BookmarkDeleteLarge}
      sentence={t`Nothing saved yet. Tap the bookmark under a post to find it here again.`}
      action={{
        label: t`Go to Home`,
        accessibilityHint: t`Opens the posts of today`,
        onPress: () => navigation.navigate('Home'),
      }}
      page
    />
  )
}
