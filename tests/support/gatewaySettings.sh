#!/bin/bash
# Prints the configuration of the tests' VPN gateway, strongSwan's charon. The phone's user is "anna" with the password
# "sesam". Tests override settings by environment variables in the syntax of swanctl.conf.
#
#   gatewaySettings.sh charon FOLDER    prints strongswan.conf; the socket "vici" and "charon.log" are in FOLDER
#   gatewaySettings.sh tunnel           prints swanctl.conf
set -euo pipefail

case $1 in
    charon)
        cat <<END
charon {
    load = random nonce openssl aes sha1 sha2 md5 des hmac gmp kdf pem pkcs1 x509 pubkey constraints revocation kernel-libipsec kernel-netlink socket-default vici xauth-generic attr
    i_dont_care_about_security_and_use_aggressive_mode_psk = yes
    plugins { vici { socket = unix://$2/vici
    } }
    filelog { log { path = $2/charon.log
        ike = 4
        flush_line = yes
    } }
}
END
        ;;
    tunnel)
        cat <<END
connections { phone { version = 1
    proposals = ${IKE_PROPOSALS:-aes128-sha1-modp1024}
    ${ADDRESSES-pools = phones}
    ${CONNECTION:-}
    local { ${GATEWAY_PROOF:-auth = psk}
    }
    remote { ${PHONE_PROOF:-auth = psk}
    }
    ${USER_PROOF-remote-x { auth = xauth
    \}}
    children { all {
        local_ts = 0.0.0.0/0
        esp_proposals = ${ESP_PROPOSALS:-aes128-sha1}
        ${TRAFFIC:-}
    } }
} }
pools { phones { addrs = ${LENT:-10.99.0.5-10.99.0.20}
    dns = 192.168.50.2
} }
secrets {
    ike { secret = ${IKE_SECRET:-groupsecret}
    }
    xauth { id = anna
        secret = ${USER_PASSWORD:-sesam}
    }
}
END
        ;;
esac
