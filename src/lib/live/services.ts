/** Places outside of the app where people go live, as they are called. */
const NAMES: Readonly<Record<string, string | undefined>> = {
  'twitch.tv': 'Twitch',
  'www.twitch.tv': 'Twitch',
  'youtube.com': 'YouTube',
  'www.youtube.com': 'YouTube',
  'youtu.be': 'YouTube',
  'nba.com': 'NBA',
  'www.nba.com': 'NBA',
  'nba.smart.link': 'nba.smart.link',
  'espn.com': 'ESPN',
  'www.espn.com': 'ESPN',
}

/** Each place once, however many addresses it has. */
export function getLiveServiceNames(hosts: Iterable<string>) {
  const names = [...new Set([...hosts].map(host => NAMES[host] ?? host))]
  return {names, formatted: names.join(', ')}
}
