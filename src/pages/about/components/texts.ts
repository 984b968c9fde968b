/*
 * Holds the about text, the community rules and the network help as plain strings, in which #
 * starts a heading line. The app's name and version are filled in once, when the module loads.
 */
import { appVersion } from '@/platform/device'
import { haldenName, orlData, velmoraName } from '@/common/project'

/**
 * Every project but 'shopping' gets the halden name.
 */
const app = orlData.project === 'shopping' ? velmoraName : haldenName

export const about = `
${app}为会员提供日常护理、茶饮和健康食品，以及门店里的检测和养护服务。
# 我们做什么
- 商城：多个品牌的商品，会员享受会员价。
- 门店：在线预约，到店体验。
- 检测：商品附有检测报告，也可以预约个人检测。
- 社区：会员交流使用心得和健康习惯。
# 版本
v ${appVersion}
`

export const standard = `
社区是会员交流的地方。请友善、真实，也请尊重他人。
# 欢迎
- 亲身的使用体验，好的和不好的都可以说。
- 有来源的健康知识。
- 对他人有帮助的提问和回答。
# 请不要发布
- 违法、暴力、色情或歧视的内容。
- 虚假的信息，或者夸大商品功效、代替医嘱的说法。
- 他人的姓名、电话、照片等个人信息，除非得到本人同意。
- 抄袭的内容，反复发布的广告。
# 违反之后
我们会根据情节删除内容、限制发言或停用账号。对处理有异议的，可以通过“帮助与反馈”联系我们。
`

export const checkNetwork = `
# 请设置你的网络
1.打开设备的"系统设置" > "无线和网络" > "移动网络"
2.打开设备的"系统设置" > "WLAN", 启动WLAN后从中选择一个可用的热点连接
# 如果你已经连接WIFI网络
请确认你所接入的WIFI网络已经连入互联网，或者确认你的设备是否被允许访问
`
