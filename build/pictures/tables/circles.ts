// Posts, circles, chats and messages: circles/, ecologyCircle/, pages_circle/.
import * as c from '../colours.ts'
import { all, avatar, channels, logo, within } from '../motifs.ts'
import { arrow, chip, disc, line, put, scene, tile, veil, type Picture, type Table } from '../shapes.ts'

/**
 * Fixes the size of the play signs at 96, so the feed, the chats and the film controls stay alike;
 * a bare call to veil would take its own default size instead.
 */
const away = (name: string) => veil(name, 96)
/**
 * A page with a folded corner in the given colour, with the named sign on it. The colour fills the
 * sheet alone; the sign is put without one and takes whatever put uses by default.
 */
const file = (name: string, colour: string): Picture => ({
  width: 160,
  height: 160,
  // The sheet spans 32 to 130, so its middle is 81 and not the 80 of the picture, hence the sign's
  // x. The sign sits low, at 96 with a size of 62, so that its top at 65 clears the fold, which
  // reaches down to 40. The fold shares the points 98 8 and 130 40 with the cut corner; move them
  // in both paths or a gap appears.
  body: () => `<path d="M32 22a14 14 0 0 1 14-14h52l32 32v98a14 14 0 0 1-14 14H46a14 14 0 0 1-14-14Z" fill="${colour}"/>
    <path d="M98 8v18a14 14 0 0 0 14 14h18Z" fill="#fff" opacity=".45"/>${put(name, 81, 96, 62)}`,
})
/**
 * Built once and shared by the tables below: files.pdf serves a name in the feed, one in the chats
 * and one directly in social. A change to a kind shows in each of those places. It has to stand
 * above the tables, which read it as soon as the module loads.
 */
const files = {
  pdf: file('letter-p', '#F2645A'),
  doc: file('letter-w', c.blue),
  sheet: file('table', '#35B57C'),
  picture: file('photo', c.yellow),
  film: file('player-play-filled', c.violet),
  other: file('file-text', c.grey),
}

/**
 * Names relative to the circles folder, which social adds at the end. The back arrow is white
 * here, whereas the feed's circle-back is dark, so the two can't be swapped.
 */
const circles: Table = {
  'back.png': arrow('left', c.white),
  'icon_delete.png': line('circle-x-filled', c.grey),
  'icon_more@3x.png': line('dots', c.ink),
  'none.png': scene('magnifying-glass-tilted-left', 'memo'),
  'personPicYou.png': avatar(),
  'play.png': away('player-play-filled'),
  'report.png': disc('flag', c.orange),
  'share_download_pic_video.png': disc('download', c.green),
}

/**
 * States of a button are separate pictures. On the light pages a like goes from a soft outline to
 * a filled red heart; under video-img/ both states are filled and only the colour changes, white
 * to red. newLogo.jpg is also a key in app.ts, and only the folder added in social keeps the two
 * addresses apart.
 */
const feed: Table = {
  ...all('circle-back icon_close_20@2x', arrow('left', c.ink)),
  ...all('close closerenyangdan f_close_img', line('x', c.faint)),
  ...all('icon_more sharing', line('dots', c.ink)),
  'more.png': line('filter', c.ink),
  'chat-set.png': line('settings', c.ink),
  'topic_s.png': line('search', c.ink),
  'emoji_input.png': line('mood-smile', c.soft),
  ...all('not_zan like', line('heart', c.soft)),
  'has_zan.png': line('heart-filled', c.red),
  ...all('not_discuss message', line('message-circle', c.soft)),
  'video_play.png': away('player-play-filled'),

  'copyLink.png': disc('link', c.violet),
  'copyText.png': disc('copy', c.blue),
  'wechat.png': channels.chat,
  'friendquan.png': channels.moments,
  'qq.png': channels.friends,
  'sina.png': channels.blog,
  'douyin.png': channels.video,

  'hudong_log.png': disc('heart-handshake', c.pink),
  'gongdan_log.png': disc('clipboard-text', c.blue),
  'clearUnread.png': line('checks', c.ink),
  'feedback.png': disc('clipboard-text', c.blue),
  'qianyue_log.png': disc('signature', c.violet),
  'tuandui_log.png': disc('users', c.orange),
  'circleMessage.png': disc('circles-relation', c.green),
  'customer.png': disc('headset', c.green),
  'helpFeedback_tjfk.png': chip('message-report'),
  'helpFeedback_gdjd.png': chip('progress-check', c.blue),
  'helpFeedback_shdzxg.png': chip('map-pin', c.orange),
  'helpFeedback_xgmm.png': chip('lock', c.violet),
  'Price.png': chip('coin-yuan', c.orange),
  'ifAfterSales1.png': chip('truck-return'),
  'ifAfterSales2.png': chip('replace', c.blue),

  'icon_pdf_big@2x.png': files.pdf,
  'icon_doc_big@2x.png': files.doc,
  'icon_exc_big@2x.png': files.sheet,
  'icon_pic_big@2x.png': files.picture,
  'icon_video_big@2x.png': files.film,
  'icon_weizhi_big@2x.png': files.other,

  'personAvatar.png': avatar(),
  'newLogo.jpg': logo('app', 0),
  'quillo.png': logo('quillo', 0),
  'default-nocontent.png': scene('open-file-folder', 'magnifying-glass-tilted-left'),
  'is-null.png': scene('speech-balloon', 'sparkles'),
  'no_topic.png': scene('memo', 'speech-balloon'),

  'video-cover.png': { width: 360, height: 480, body: () => '<rect width="360" height="480" fill="#2B3138"/>' },

  // Over a film
  'video-img/goReturn.png': arrow('left', c.white),
  'video-img/more.png': line('dots', c.white),
  'video-img/sharing.png': line('share-3', c.white),
  'video-img/video_play.png': away('player-play-filled'),
  'video-img/guanzhu.png': disc('plus', c.red, 72),
  'video-img/isguanzhu.png': disc('check', c.grey, 72),
  'video-img/not_zan.png': line('heart-filled', c.white),
  'video-img/zan.png': line('heart-filled', c.red),
  'video-img/not_shoucang.png': line('star-filled', c.white),
  'video-img/shoucang.png': line('star-filled', c.yellow),
  'video-img/not_discuss.png': line('message-circle-filled', c.white),
  'video-img/URL.png': line('shopping-bag', c.white),
  'video-img/videoRelation.png': line('link', c.green),
}

/**
 * Here uploadpaysuccess.png is a small green check, while app.ts has a large result picture under
 * the same base name; the pages_circle folder separates them. Several signs are white and need a
 * dark ground behind them.
 */
const chats: Table = {
  'home.png': line('dots', c.ink),
  'top.png': line('pin', c.white),
  'copy.png': line('copy', c.white),
  'recall.png': line('arrow-back-up', c.white),
  'edit.png': line('edit', c.green),
  'del.png': line('trash', c.faint),
  'naba.png': line('speakerphone', c.orange),
  'notDisturb.png': line('bell-off', c.grey),
  'saveImgClose.png': line('x', c.white),
  'unchecked.png': line('circle-filled', '#E6E9EC'),
  'uploadpaysuccess.png': line('circle-check-filled', c.green),
  'kong.png': scene('speech-balloon', 'sparkles'),
  'chatImg.png': chip('photo'),
  'chatFile.png': chip('folder', c.orange),
  'member.png': tile('users', c.green),
  'date.png': tile('calendar', c.orange),
  'video.png': tile('photo-video', c.blue),
  'wenjian.png': tile('folder', c.violet),
  ...all('playVideo shipin', away('player-play-filled')),
  'pdf.png': files.pdf,
  'doc.png': files.doc,
  ...all('exc excel', files.sheet),
  'other.png': files.other,
}

/**
 * Prefixes keep equal names such as video_play.png or message apart from those of other folders.
 * The last two entries get no folder, so they lie directly under /static/images/, next to the
 * names of app.ts, and would replace an equal key there because table.ts spreads this table after
 * app.
 */
export const social: Table = {
  ...within('circles', circles),
  ...within('ecologyCircle', feed),
  ...within('pages_circle', chats),
  'icon_pdf_big.png': files.pdf,
  'icon_doc_big.png': files.doc,
}
